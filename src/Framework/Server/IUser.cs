namespace Quorvell.Server;

/// <summary>The signed-in player.</summary>
public interface IUser
{
    string UserMasterId { get; }

    string UserTitleId { get; }

    /// <summary>The name as the server stores it.</summary>
    string DisplayName { get; }

    /// <summary>The name as players see it.</summary>
    string DisplayNameAdjusted { get; }

    /// <summary>Whether this sign-in made the account.</summary>
    bool NewUser { get; }

    void SetNewDisplayName(string newDisplayName);
}
