/*
 * Checks the rules for an e-mail address, a password and its confirmation by calling the validator
 * directly, so no game or server has to start. The theory passes all three inputs, as a
 * registration does, and expects a separate error for each field, where 0 stands for no error. The
 * later tests leave inputs out or check the address alone.
 */
using Korvu.Server;

namespace Korvu.Game.Tests.Backend;

public sealed class EmailSigninValidatorTests
{
    [Theory]
    [InlineData("", "longenough", "longenough", LocIDs.EmailSignin_BlankInput, 0, 0)]
    [InlineData("Momo@Example.org", "longenough", "longenough", 0, 0, 0)]
    [InlineData("momo@example", "longenough", "longenough", LocIDs.EmailSignin_EmailInvalid, 0, 0)]
    [InlineData("\"mo mo\"@dojo.example.org", "12345678", "12345678", 0, 0, 0)]
    [InlineData("momo..x@example.org", "", "", LocIDs.EmailSignin_EmailInvalid, LocIDs.EmailSignin_PasswordCriteria, 0)]
    [InlineData("momo@example.org", "longenough", "LongEnough", 0, 0, LocIDs.EmailSignin_PasswordMismatch)]
    public void When_registering_each_field_shows_its_own_error(string email, string password, string confirmation,
        int emailErrorId, int passwordErrorId, int confirmationErrorId)
    {
        var result = new EmailSigninValidator().ValidateEmailSigninInput(email, password, confirmation);
        Assert.Equal((emailErrorId, passwordErrorId, confirmationErrorId),
            ((int)result.emailError, (int)result.passwordError, (int)result.passwordConfirmationError));
        // The result must agree with the errors: a single id other than 0 makes the input invalid,
        // and 0 + 0 + 0 makes it valid.
        Assert.Equal(emailErrorId + passwordErrorId + confirmationErrorId == 0, result.valid);
    }

    [Fact]
    public void A_malformed_address_is_refused() =>
        // A regular expression with backtracking would never finish with this address.
        Assert.False(new EmailSigninValidator().IsValidEmail(
            "a@" + string.Concat(Enumerable.Repeat("a.", 100)) + "!"));

    /// <summary>
    /// The text of 255 letters has no @ either, so this also shows that the length error takes
    /// precedence over EmailSignin_EmailInvalid.
    /// </summary>
    [Fact]
    public void An_overlong_address_is_refused() =>
        Assert.Equal(LocIDs.EmailSignin_EmailTooLong,
            (int)new EmailSigninValidator().ValidateEmailSigninInput(new string('a', 255)).emailError);

    /// <summary>
    /// Capital letters pass in the theory above, where a confirmation is given.
    /// </summary>
    [Fact]
    public void An_address_must_be_lowercase_when_signing_in() =>
        Assert.False(new EmailSigninValidator().ValidateEmailSigninInput("Momo@example.org", "longenough").valid);
}
