namespace Korvu.Server.Content;

/// <summary>
/// The texts of the mail and the web page for a forgotten password, in one language. In the mail, "{link}" stands for
/// the address of the page.
/// </summary>
public sealed class RecoveryTexts
{
    public string language = "";
    public string subject = "";
    public string mail = "";

    /// <summary>The label of the input for the new password.</summary>
    public string label = "";
    public string save = "";
    public string saved = "";
    public string tooShort = "";
    public string tooLate = "";
}
