"""The checkers must find what they are there for: data/check.py, tools/check_names.py and tools/check_seams.py."""
import pathlib
import shutil
import subprocess
import sys
import tempfile
import unittest

ROOT = pathlib.Path(__file__).resolve().parents[2]
sys.path.insert(0, str(ROOT / 'tools'))
import check_names
import check_seams


class Names(unittest.TestCase):
    package = check_names.Package(['ui/btn_6.png', 'art/sky.jpg'], ['Hit_1.png', 'Hit_2.png'], ['Js_egg1'])

    def missing(self, code):
        return [name for _, name in check_names.missing_in_code(code, self.package)]

    def test_what_is_there_passes(self):
        for code in ['f("ui/btn_6.png", "Hit_1.png")', 'f("ui/", "btn_6.png")', 'f("ui/" "btn_%d.png")', 'f("Hit_", 1, 2)',
                     'f("ui/btn_" + n + ".png")', 'f(stem + "_1.png", "{}{}.png")', 'f("Js_egg1", "Js_egg" + n)',
                     'f(); // "gone.png"', 'f("gone.png"); // not in the package', 'log("no picture {}.png")',
                     'f("http://host/gone.png")', 'f(R"(say "gone.png")")']:
            with self.subTest(code):
                self.assertEqual(self.missing(code), [])

    def test_slips_are_found(self):
        for code, name in [('f("ui/Btn_6.png")', 'ui/Btn_6.png'), ('f("art/",\n "btn_6.png")', 'art/btn_6.png'),
                           ('f("ui/bnt_{}.png")', 'ui/bnt_{}.png'), ('f("ui/bnt_" + n)', 'ui/bnt_{}'),
                           ('f("Hit_", 1, 3)', 'Hit_3.png'), ('f("Hti_")', 'Hti_{}'), ('f("Js_egg")', 'Js_egg'),
                           ('f(\'"\', 1\'000, "//a", "sky.png", \'x\')', 'sky.png')]:
            with self.subTest(code):
                self.assertEqual(self.missing(code), [name])


class Seams(unittest.TestCase):
    def test_a_forgotten_operation_is_found(self):
        code = """
class Bell : public Seam<Bell> {
    virtual void ring(int /*times*/) {}
    virtual bool isRinging() const { return false; }
};
class CTower : public HubScreen, private Bell {
    bool isRinging() const override;
    // void ring(int times) override;
};"""
        self.assertEqual(check_seams.unanswered(code), ['CTower does not answer Bell::ring'])


class Tables(unittest.TestCase):
    def check_with(self, table, row, column, value):
        """What the checker says about the real tables with one field changed."""
        with tempfile.TemporaryDirectory() as folder:
            shutil.copytree(ROOT / 'data', folder, dirs_exist_ok=True)
            path = pathlib.Path(folder, f'{table}.tsv')
            rows = [line.split(b'\t') for line in path.read_bytes().split(b'\n')]
            rows[row - 1][rows[0].index(column.encode())] = value
            path.write_bytes(b'\n'.join(map(b'\t'.join, rows)))
            return subprocess.run([sys.executable, ROOT / 'data/check.py', folder], capture_output=True, text=True)

    def test_a_fault_is_told_with_file_row_and_reason(self):
        for table, row, column, value, reason in [
            ('hero', 5, 'ActiveSklID', b'999', 'ActiveSklID 999 is not in skill.tsv'),
            ('hero', 5, 'Hp', b'70000', 'Hp 70000 is not within 0 to 65535'),
            ('hero', 5, 'Hp', b'1\t2', '34 fields instead of 33'),
            ('hero', 5, '#ID', b'1', 'ID 1 stands twice'),
            ('hero', 5, '#ID', b'x', 'ID is no number'),
            ('dungeon', 7, 'Monsters', b'101:5:640:1', 'outside the field'),
            ('item', len((ROOT / 'data/item.tsv').read_text().splitlines()), 'Usable', b'0', 'has no use'),
            ('shop', 3, 'Goods', b'5:5:30004', 'more diamonds than it costs'),
            ('relation', 95, 'Bond1', b'94:100,3:8,15022', 'no two to five heroes who fight'),
            ('relation', 44, 'Bond1', b'43:108:133,4:20,15019', 'no attack that could rise'),
            ('mapresume', 614, 'Text', b'One' + rb'\n\nword' * 14, 'more than 14 words'),
            ('mapresume', 3, 'Text', b'caf\xe9', 'UTF-8'),
            ('mapresume', 3, 'Text', b'a\x0bb', 'invisible'),
        ]:
            with self.subTest(reason):
                answer = self.check_with(table, row, column, value)
                self.assertEqual((answer.returncode, answer.stderr), (1, ''))
                self.assertRegex(answer.stdout, f'{table}.tsv, row {row}: .*{reason}')


if __name__ == '__main__':
    unittest.main()
