/*
 * Reads the addresses of the legal pages from environment variables at each access; an unset
 * variable gives null.
 */
namespace Korvu.Game.Screens.Settings;

static class LegalPages
{
    public static string? PrivacyPolicyUrl => System.Environment.GetEnvironmentVariable("KORVU_PRIVACY_POLICY");

    public static string? TermsOfServiceUrl => System.Environment.GetEnvironmentVariable("KORVU_TERMS_OF_SERVICE");
}
