namespace Korvu.Server.Content;

/// <summary>
/// The texts for recovering a password, in one language. "{link}" in the mail is replaced by the address of the page.
/// </summary>
public sealed class RecoveryTexts
{
    public string language = "";
    public string subject = "";
    public string mail = "";
    public string label = "";
    public string save = "";
    public string saved = "";
    public string tooShort = "";
    public string tooLate = "";
}
