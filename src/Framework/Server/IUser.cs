namespace Quorvell.Server;

/// <summary>The signed-in player.</summary>
public interface IUser
{
    string UserMasterId { get; }

    /// <summary>The same as <see cref="UserMasterId"/>.</summary>
    string UserTitleId { get; }

    /// <summary>The name as the server stores it, such as "Mochi#31".</summary>
    string DisplayName { get; }

    /// <summary>The name that players see, such as "Mochi".</summary>
    string DisplayNameAdjusted { get; }

    /// <summary>Whether the account was created by this sign-in.</summary>
    bool NewUser { get; }

    /// <summary>Sets both display names in the game, but not on the server.</summary>
    void SetNewDisplayName(string newDisplayName);
}
