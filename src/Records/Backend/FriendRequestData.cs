/*
 * Names the user whom a friend request concerns, by id.
 */
using Newtonsoft.Json;

namespace Korvu.Records.Backend;

public static partial class PlayfabDataClasses
{
    public class FriendRequestData
    {
        [JsonProperty("A")] public string userID = "";
    }
}
