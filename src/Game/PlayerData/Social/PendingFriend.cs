using Quorvell.Server;

namespace Korvu.Game.PlayerData;

public sealed partial class SocialsService
{
    /// <summary>
    /// Stands for a friend request that was just sent, until the friends list from the server contains it.
    /// </summary>
    public sealed class PendingFriend(string displayName) : IFriend, IComparable
    {
        public string Id => "";

        public string DisplayName { get; } = displayName;

        public FriendStatus Status { get; set; } = FriendStatus.RequestPending;

        public FriendGameState GameState { get; set; }

        public IReadOnlyDictionary<string, string> CustomData { get; } = new Dictionary<string, string>();

        public int CompareTo(object? obj) => obj switch
        {
            IFriend other when other.Id == Id => 0,
            IFriend other when other.Status == Status =>
                string.Compare(DisplayName, other.DisplayName, StringComparison.CurrentCulture),
            _ => 1,
        };
    }
}
