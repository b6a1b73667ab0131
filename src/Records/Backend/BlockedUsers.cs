/*
 * Keeps a player's blocked users in a set, which is stored as JSON, and in a lookup table by user
 * id, which is not. The constructor and the step after reading JSON fill the table from the set.
 * AddUser and RemoveUser change both, so code that edits the set directly leaves the table out of
 * date.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class BlockedUsers
    {
        [JsonProperty("A")] public HashSet<BlockedUser> blockList;

        [JsonIgnore] public Dictionary<string, BlockedUser>? blockListLUT;

        public BlockedUsers() : this(null) { }

        public BlockedUsers(HashSet<BlockedUser>? _blockList)
        {
            blockList = _blockList ?? [];
            GenerateLUT();
        }

        /// <summary>
        /// Add throws on an id that is already in the table, so the table must not yet hold the
        /// set's users. When JSON is read, the constructor has run on an empty set, and the table
        /// is still empty here.
        /// </summary>
        public void GenerateLUT()
        {
            blockListLUT ??= [];
            foreach (var user in blockList)
                blockListLUT.Add(user.userID, user);
        }

        public void AddUser(BlockedUser user)
        {
            if (blockListLUT!.TryAdd(user.userID, user))
                blockList.Add(user);
        }

        /// <summary>
        /// Removes the instance found by id, because the set compares users by reference and would
        /// not find an equal copy.
        /// </summary>
        public void RemoveUser(BlockedUser user)
        {
            if (blockListLUT!.Remove(user.userID, out var blockedUser))
                blockList.Remove(blockedUser);
        }

        public bool ContainsUser(string userID) => blockListLUT!.ContainsKey(userID);

        public BlockedUser? GetBlockedUser(string userID) => blockListLUT!.GetValueOrDefault(userID);

        [OnDeserialized]
        void AfterReading(StreamingContext context) => GenerateLUT();

        public class BlockedUser : IComparable
        {
            [JsonProperty("I")] public string userID = "";
            [JsonProperty("N")] public string displayName = "";

            /// <summary>
            /// Orders by id alone, character by character and independent of culture. Null and
            /// other types give -1.
            /// </summary>
            public int CompareTo(object? obj) =>
                obj is BlockedUser other ? string.CompareOrdinal(userID, other.userID) : -1;
        }
    }
}
