namespace Korvu.Game.Screens.Settings;

/// <summary>The addresses of the legal pages. The publisher sets them as environment variables.</summary>
static class LegalPages
{
    public static string? PrivacyPolicy => System.Environment.GetEnvironmentVariable("KORVU_PRIVACY_POLICY");

    public static string? TermsOfService => System.Environment.GetEnvironmentVariable("KORVU_TERMS_OF_SERVICE");
}
