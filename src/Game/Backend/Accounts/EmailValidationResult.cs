namespace Korvu.Server;

/// <summary>Whether the entered sign-in details are valid, with an error message for each input field.</summary>
public sealed class EmailValidationResult
{
    public bool valid = true;
    public LocID emailError = LocIDs.Empty_Loc_String;
    public LocID passwordError = LocIDs.Empty_Loc_String;
    public LocID passwordConfirmationError = LocIDs.Empty_Loc_String;
    public LocSubstring? emailSubString;
    public LocSubstring? passwordSubstring;
    public LocSubstring? passswordConfirmationSubstring;

    /// <summary>Always contains the e-mail address, but the password only if both are valid.</summary>
    public UserSigninDetails validatedSigninDetails;
}
