namespace Quorvell.Server;

/// <summary>The signed-in player.</summary>
public interface IUser
{
    string UserMasterId { get; }

    string UserTitleId { get; }

    /// <summary>The name in the form in which the server stores it.</summary>
    string DisplayName { get; }

    /// <summary>The name that players see.</summary>
    string DisplayNameAdjusted { get; }

    /// <summary>Whether this sign-in has created the account.</summary>
    bool NewUser { get; }

    void SetNewDisplayName(string newDisplayName);
}
