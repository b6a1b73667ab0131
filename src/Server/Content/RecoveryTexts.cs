namespace Korvu.Server.Content;

/// <summary>What a player who forgot the password reads, in one language. "{link}" in the mail leads to the page.</summary>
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
