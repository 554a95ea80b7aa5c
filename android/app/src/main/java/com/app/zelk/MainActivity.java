package com.app.zelk;

import android.content.Intent;
import android.graphics.Color;
import android.os.Bundle;
import androidx.core.view.WindowCompat;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        // Android brings an ended app back with the link or notification that once opened it, and that was followed then.
        boolean isBack = savedInstanceState != null || (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (isBack) setIntent(new Intent(Intent.ACTION_MAIN));
        super.onCreate(savedInstanceState);
    }

    @Override
    protected void load() {
        super.load();
        // The pages reach behind the phone's bars, which Android does by itself only from version 15 on.
        WindowCompat.setDecorFitsSystemWindows(getWindow(), false);
        // Until the first page has drawn itself, the window shows through, which is light or dark as the page will be.
        bridge.getWebView().setBackgroundColor(Color.TRANSPARENT);
    }
}
