/*
 * Keeps a list of at most ten distinct users, ordered from oldest to latest. Add relies on
 * RecentUser equality, which compares only the user ID.
 */
namespace Korvu.Game.PlayerData;

/// <summary>The player's recent opponents and removed friends, the latest at the end.</summary>
public sealed class RecentUsers
{
    public const int MAX_RECENT_USERS = 10;

    public readonly List<RecentUser> recentUsers = new(MAX_RECENT_USERS);

    public void Add(RecentUser user)
    {
        // Removed before the count is checked: with ten users, adding a known one again leaves
        // nine, so nobody is dropped. The user moves to the end with the new display name.
        recentUsers.Remove(user);
        if (recentUsers.Count >= MAX_RECENT_USERS)
            recentUsers.RemoveAt(0);
        recentUsers.Add(user);
    }

    public sealed class RecentUser(string _userID, string _displayName) : IEquatable<RecentUser>
    {
        public readonly string userID = _userID;
        public readonly string displayName = _displayName;

        public bool Equals(RecentUser? other) => other?.userID == userID;

        public override bool Equals(object? obj) => Equals(obj as RecentUser);

        public override int GetHashCode() => userID.GetHashCode();
    }
}
