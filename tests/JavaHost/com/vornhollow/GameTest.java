package com.vornhollow;

import java.io.File;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.Comparator;
import java.util.concurrent.FutureTask;
import java.util.concurrent.TimeUnit;

/** Loads the library as it ships and takes the game through a launch, a pause, a logout and its end. */
public class GameTest {
    static final int PATIENCE_SECONDS = 120;

    /** The game asks for the network address whenever it starts. */
    static void awaitStart() throws InterruptedException {
        String event = GameActivity.heard.poll(PATIENCE_SECONDS, TimeUnit.SECONDS);
        if (!"sync GetMacAddress|||".equals(event))
            throw new AssertionError("expected the game to start, but heard " + event);
    }

    public static void main(String[] arguments) throws Exception {
        System.load(arguments[0]);
        GameActivity.setPackageName(GameActivity.class.getName());
        Path folder = Files.createTempDirectory("vornhollow-");
        FutureTask<Boolean> game = new FutureTask<>(() -> GameActivity.runGame(folder.toString()));
        Thread gameThread = new Thread(game);
        gameThread.setDaemon(true);
        gameThread.start();

        awaitStart();
        GameActivity.setInBackground(true);
        GameActivity.setInBackground(false);
        GameActivity.reEventMsg("HalvoryLogoutRec", "");
        awaitStart();
        GameActivity.endGame();

        if (!game.get(PATIENCE_SECONDS, TimeUnit.SECONDS))
            throw new AssertionError("the game reports a failed start");
        if (!Files.exists(folder.resolve("save.db")))
            throw new AssertionError("the game has kept its settings elsewhere");
        Files.walk(folder).sorted(Comparator.reverseOrder()).map(Path::toFile).forEach(File::delete);
    }
}
