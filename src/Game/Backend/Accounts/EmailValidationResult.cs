namespace Korvu.Server;

/// <summary>The error messages for the input fields.</summary>
public sealed class EmailValidationResult
{
    public bool valid = true;
    public LocID emailError = LocIDs.Empty_Loc_String;
    public LocID passwordError = LocIDs.Empty_Loc_String;
    public LocID passwordConfirmationError = LocIDs.Empty_Loc_String;
    public LocSubstring? emailSubString;
    public LocSubstring? passwordSubstring;
    public LocSubstring? passswordConfirmationSubstring;

    /// <summary>Contains the e-mail address, and the password if both are valid.</summary>
    public UserSigninDetails validatedSigninDetails;
}
