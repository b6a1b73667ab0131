namespace Korvu.Server;

/// <summary>What is wrong with what the player typed, as texts for under the fields.</summary>
public sealed class EmailValidationResult
{
    public bool valid = true;
    public LocID emailError = LocIDs.Empty_Loc_String;
    public LocID passwordError = LocIDs.Empty_Loc_String;
    public LocID passwordConfirmationError = LocIDs.Empty_Loc_String;
    public LocSubstring? emailSubString;
    public LocSubstring? passwordSubstring;
    public LocSubstring? passswordConfirmationSubstring;

    /// <summary>With the password only once that is good.</summary>
    public UserSigninDetails validatedSigninDetails;
}
