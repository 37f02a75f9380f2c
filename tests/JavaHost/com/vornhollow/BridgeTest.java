package com.vornhollow;

import java.util.ArrayList;
import java.util.List;

/** Runs the tests of BridgeTest.cpp inside a Java machine, with GameActivity as the host. */
public class BridgeTest {
    static native int runTests();

    /** What the activity has heard since the last call, a line each. */
    static String takeHeard() {
        List<String> lines = new ArrayList<>();
        GameActivity.heard.drainTo(lines);
        return String.join("\n", lines);
    }

    public static void main(String[] arguments) {
        System.load(arguments[0]);
        System.exit(runTests());
    }
}
