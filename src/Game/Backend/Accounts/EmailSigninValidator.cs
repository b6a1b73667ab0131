/*
 * Checks the entries for signing in by e-mail and collects the errors in one result. The overload
 * with one argument checks the address, the next adds the password's length, and the last adds the
 * confirmation. Each larger overload calls the next smaller one and only ever changes valid to
 * false, so errors in several fields are reported together.
 */
using System.Text.RegularExpressions;

namespace Korvu.Server;

/// <summary>Checks e-mail addresses and passwords before they are sent to the server.</summary>
public sealed class EmailSigninValidator
{
    const int emailMaxLength = 254;
    const int minPasswordLength = 8;

    const string NonAsciiCharacters = @"\u00A0-\uD7FF\uF900-\uFDCF\uFDF0-\uFFEF";
    const string Word = $@"[a-z\d!#$%&'*+\-/=?^_`{{|}}~{NonAsciiCharacters}]+";
    const string OptionalWhitespace = @"(([\x20\x09]*\x0d\x0a)?[\x20\x09]+)?";
    const string QuotedCharacter = $@"[\x01-\x08\x0b\x0c\x0e-\x1f\x7f\x21\x23-\x5b\x5d-\x7e{NonAsciiCharacters}]";
    const string EscapedCharacter = $@"\\[\x01-\x09\x0b-\x7f{NonAsciiCharacters}]";
    const string QuotedWord =
        $@"\x22({OptionalWhitespace}({QuotedCharacter}|{EscapedCharacter}))*{OptionalWhitespace}\x22";
    const string MiddleOfDomainLabel = $@"[a-z\d\-._~{NonAsciiCharacters}]*";
    /// <summary>
    /// A label starts and ends with a letter, digit or non-ASCII character, so "a-b." matches but
    /// "-a." does not.
    /// </summary>
    const string DomainLabelAndDot =
        $@"[a-z\d{NonAsciiCharacters}]({MiddleOfDomainLabel}[a-z\d{NonAsciiCharacters}])?\.";
    const string TopLevelDomain = $@"[a-z{NonAsciiCharacters}]({MiddleOfDomainLabel}[a-z{NonAsciiCharacters}])?\.?";
    /// <summary>
    /// At least one label with a dot must follow the @, so name@host is refused. Unlike $, \z also
    /// refuses a line break at the end. NonBacktracking supports neither lookarounds nor
    /// backreferences, so the pattern must do without them.
    /// </summary>
    const string emailValidationRegexPattern =
        $@"^({Word}(\.{Word})*|{QuotedWord})@({DomainLabelAndDot})+{TopLevelDomain}\z";

    // Without NonBacktracking, some short inputs would take minutes to check.
    static readonly Lazy<Regex> EmailPattern = new(() =>
        new Regex(emailValidationRegexPattern, RegexOptions.NonBacktracking));

    public bool IsValidEmail(string _email) => _email.Length <= emailMaxLength && EmailPattern.Value.IsMatch(_email);

    public EmailValidationResult ValidateEmailSigninInput(string _email)
    {
        // The details are set before the address is checked, so they count only if valid is true.
        var result = new EmailValidationResult { validatedSigninDetails = new(_email, "") };
        // The order chooses the message: IsValidEmail would also refuse an empty address or one of
        // 255 characters, but only as invalid.
        result.emailError =
            _email.Length == 0 ? LocIDs.EmailSignin_BlankInput
            : _email.Length > emailMaxLength ? LocIDs.EmailSignin_EmailTooLong
            : !IsValidEmail(_email) ? LocIDs.EmailSignin_EmailInvalid
            : LocIDs.Empty_Loc_String;
        result.valid = result.emailError.locId == LocIDs.Empty_Loc_String;
        return result;
    }

    public EmailValidationResult ValidateEmailSigninInput(string _email, string _password)
    {
        var result = ValidateEmailSigninInput(_email);
        // Seven characters fail and eight pass. The minimum goes along as text for the error
        // message.
        if (_password.Length < minPasswordLength)
        {
            result.valid = false;
            (result.passwordError, result.passwordSubstring) =
                (LocIDs.EmailSignin_PasswordCriteria, minPasswordLength.ToString());
        }
        if (result.valid)
            result.validatedSigninDetails = new(_email, _password);
        return result;
    }

    /// <summary>Changes capital letters in the address to small ones. The other overloads refuse them.</summary>
    public EmailValidationResult ValidateEmailSigninInput(string _email, string _password, string _passwordConfirmation)
    {
        var result = ValidateEmailSigninInput(_email.ToLowerInvariant(), _password);
        if (_password != _passwordConfirmation)
            (result.valid, result.passwordConfirmationError) = (false, LocIDs.EmailSignin_PasswordMismatch);
        return result;
    }
}
