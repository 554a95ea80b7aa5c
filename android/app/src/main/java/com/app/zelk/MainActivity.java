package com.app.zelk;

import android.graphics.Color;
import androidx.core.view.WindowCompat;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void load() {
        super.load();
        // The pages reach behind the phone's bars, which Android does by itself only from version 15 on.
        WindowCompat.setDecorFitsSystemWindows(getWindow(), false);
        // Until the first page has drawn itself, the window shows through, which is light or dark as the page will be.
        bridge.getWebView().setBackgroundColor(Color.TRANSPARENT);
    }
}
