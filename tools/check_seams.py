#!/usr/bin/env python3
"""Checks that a class of the game which derives from a seam answers every one of its operations.

The operations have empty bodies, so that a test answers only what it needs; a screen that forgets one compiles too.
"""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parent.parent

CLASS = re.compile(r'^(?:class|struct) (\w+)(?: final)? : ([^{;]*)\{(.*?)^\};', re.DOTALL | re.MULTILINE)
OPERATION = re.compile(r'\bvirtual [^(;~]*?(\w+)\(')
ANSWER = re.compile(r'(\w+)\([^;{]*\boverride\b')


def unanswered(code):
    """A line for each operation that a class of this code leaves to its seam."""
    classes = CLASS.findall(re.sub(r'//[^\n]*|/\*.*?\*/', '', code, flags=re.DOTALL))
    seams = {name: OPERATION.findall(body) for name, bases, body in classes if f'Seam<{name}>' in bases}
    return [f'{name} does not answer {seam}::{operation}'
            for name, bases, body in classes
            for seam in re.findall(r'(?:public|protected|private) (\w+)', bases)
            for operation in seams.get(seam, []) if operation not in ANSWER.findall(body)]


def main():
    files = sorted(path for path in (ROOT / 'Classes').rglob('*') if path.suffix in ('.h', '.cpp'))
    faults = unanswered('\n'.join(path.read_text() for path in files))
    print('\n'.join(faults) or 'Every operation is answered.')
    return 1 if faults else 0


if __name__ == '__main__':
    sys.exit(main())
