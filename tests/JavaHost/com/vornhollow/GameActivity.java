package com.vornhollow;

import java.util.concurrent.BlockingQueue;
import java.util.concurrent.LinkedBlockingQueue;

/** A small host: it notes what the game tells it and answers as a phone with the publisher's kit would. */
public class GameActivity {
    static final BlockingQueue<String> heard = new LinkedBlockingQueue<>();

    static native void setPackageName(String name);

    static native void reEventMsg(String name, String data);

    static native boolean runGame(String writableFolder);

    static native void setInBackground(boolean inBackground);

    static native void endGame();

    static String onSynEventMsg(String[] event) {
        heard.add("sync " + String.join("|", event));
        switch (event[0]) {
            case "GetMacAddress": return "02:00:00:00:00:01";
            case "HalvoryLogOut": sendFromAnotherThread("HalvoryLogoutRec", ""); return null;
            case "HalvoryOpenManager": sendFromAnotherThread("HalvoryOpenManagerCallBack", ""); return "";
            case "ExitView": throw new IllegalStateException("no view to show");
            default: return "";
        }
    }

    static void onAsynEventMsg(String[] event) {
        heard.add("async " + String.join("|", event));
        if (event[0].equals("HalvoryLogin"))
            sendFromAnotherThread("HalvoryLoginRec", "Zoë😀,token,store,app,phone,P1,OS,9,id,null,isp,wifi,720,1280,ad,");
        else if (event[0].equals("BuyItem"))
            sendFromAnotherThread("HalvoryPayCheck", "1,buyer,signature,paid," + event[2]);
    }

    static void onEventMsg(String name, String data) { heard.add("plain " + name + "|" + data); }

    static Object getJavaActivity() { return new GameActivity(); }

    void displayWebView(int left, int top, int width, int height) {
        heard.add("web view " + left + " " + top + " " + width + " " + height);
    }

    void updateURL(String url) { heard.add("page " + url); }

    void removeWebView() { heard.add("no web view"); }

    static void sendFromAnotherThread(String name, String data) {
        Thread sender = new Thread(() -> reEventMsg(name, data));
        sender.start();
        try {
            sender.join();
        } catch (InterruptedException interrupted) {
            throw new AssertionError(interrupted);
        }
    }
}
