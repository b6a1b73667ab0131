/// <summary>Warnings and errors are logged as ordinary messages by default.</summary>
public static class KorvuLog
{
    /// <summary>
    /// The names go unchanged into the colour tags, so renaming a member changes the logged text.
    /// </summary>
    public enum TextColour
    {
        black, blue, brown, darkblue, green, lightblue, lime, magenta, marron, navy, olive, orange, purple, red,
        silver, teal, white, yellow,
    }

    /// <summary>Whether lines are written without colour tags.</summary>
    public static bool RealLogs { get; set; }

    public static bool RealWarnings { get; set; }

    public static bool RealErrors { get; set; }

    public static void Log(string _text, TextColour _textColour = TextColour.white) =>
        QVLog.Log(RealLogs ? _text : $"<color={_textColour}>{_text}</color>");

    /// <summary>
    /// Either the argument or RealWarnings is enough for a real warning. Otherwise the text goes
    /// through Log with a prefix, and RealLogs decides whether it gets a colour tag.
    /// </summary>
    public static void LogWarning(string _text, bool _printToCrashReporter = false)
    {
        if (_printToCrashReporter || RealWarnings)
            QVLog.Warning(_text);
        else
            Log("WARNING: " + _text, TextColour.yellow);
    }

    /// <summary>
    /// Works like LogWarning but with its own switch, so RealWarnings has no influence on errors.
    /// </summary>
    public static void LogError(string _text, bool _printToCrashReporter = false)
    {
        if (_printToCrashReporter || RealErrors)
            QVLog.Error(_text);
        else
            Log("ERROR: " + _text, TextColour.red);
    }
}
