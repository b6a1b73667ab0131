namespace Korvu.Server.Content;

/// <summary>The texts of the mail and the web page for a forgotten password, in one language.</summary>
public sealed class RecoveryTexts
{
    public string language = "";
    public string subject = "";

    /// <summary>Contains "{link}" in place of the web page's address.</summary>
    public string mail = "";

    public string label = "";
    public string save = "";
    public string saved = "";
    public string tooShort = "";

    public string tooLate = "";
}
