package com.app.zelk;

import android.app.Activity;
import android.content.Intent;
import android.os.Bundle;

/**
 * Opens the app when the user taps its icon. If the app is open already, this activity only closes itself, and the user
 * sees again what was on top: a payment, for example, or a web page. With the icon on `MainActivity`, which is
 * `singleTask`, Android would close all that.
 */
public class IconActivity extends Activity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        super.onCreate(savedInstanceState);
        if (isTaskRoot()) startActivity(new Intent(this, MainActivity.class));
        finish();
    }
}
