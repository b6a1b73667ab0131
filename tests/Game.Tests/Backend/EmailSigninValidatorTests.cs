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
    public void Each_field_shows_its_own_error(
        string email, string password, string confirmation, int emailError, int passwordError, int confirmationError)
    {
        var result = new EmailSigninValidator().ValidateEmailSigninInput(email, password, confirmation);
        Assert.Equal((emailError, passwordError, confirmationError),
            ((int)result.emailError, (int)result.passwordError, (int)result.passwordConfirmationError));
        Assert.Equal(emailError + passwordError + confirmationError == 0, result.valid);
    }

    [Fact]
    public void Overlong_and_malformed_addresses_are_refused()
    {
        var validator = new EmailSigninValidator();
        Assert.False(validator.IsValidEmail("a@" + string.Concat(Enumerable.Repeat("a.", 100)) + "!"));
        Assert.Equal(LocIDs.EmailSignin_EmailTooLong,
            (int)validator.ValidateEmailSigninInput(new string('a', 255)).emailError);
    }

    [Fact]
    public void An_address_must_be_lowercase_when_signing_in() =>
        Assert.False(new EmailSigninValidator().ValidateEmailSigninInput("Momo@example.org", "longenough").valid);
}
