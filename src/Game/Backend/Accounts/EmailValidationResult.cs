/*
 * Holds the verdict of EmailSigninValidator and an error for each field, where an empty text means
 * no error.
 */
namespace Korvu.Server;

/// <summary>Tells whether an entered e-mail address and password are valid.</summary>
public sealed class EmailValidationResult
{
    public bool valid = true;
    public LocID emailError = LocIDs.Empty_Loc_String;
    public LocID passwordError = LocIDs.Empty_Loc_String;
    public LocID passwordConfirmationError = LocIDs.Empty_Loc_String;
    public LocSubstring? emailSubString;
    public LocSubstring? passwordSubstring;
    public LocSubstring? passswordConfirmationSubstring;
    /// <summary>
    /// Also filled for a refused address, so check valid first.
    /// </summary>
    public UserSigninDetails validatedSigninDetails;
}
