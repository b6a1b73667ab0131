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

    /// <summary>Whether the account was created by this sign-in.</summary>
    bool NewUser { get; }

    void SetNewDisplayName(string newDisplayName);
}
