namespace Korvu.Game.Screens.Settings;

/// <summary>Where the pages are that only a lawyer reads. Whoever publishes the game names them in its environment.</summary>
static class LegalPages
{
    public static string? PrivacyPolicy => System.Environment.GetEnvironmentVariable("KORVU_PRIVACY_POLICY");

    public static string? TermsOfService => System.Environment.GetEnvironmentVariable("KORVU_TERMS_OF_SERVICE");
}
