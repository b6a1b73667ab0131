/*
 * Collects the names by which server functions are called, as constants grouped only by their
 * order. Each text equals the name of its constant, but the text is what counts: renaming a
 * constant changes no call, while changing its text asks for another function. The compiler copies
 * constants into the code that uses them, so other assemblies must be rebuilt after a change.
 */
namespace Korvu.Records.Backend;

/// <summary>Names of server functions.</summary>
public static class AzureFunctionKeys
{
    public const string UpdateDecksData = "UpdateDecksData";
    public const string EndMatchResults = "EndMatchResults";
    public const string CreateKorvu = "CreateKorvu";
    public const string DisciplineSelection = "DisciplineSelection";
    public const string UpdateKorvuName = "UpdateKorvuName";
    public const string GetQuestData = "GetQuestData";
    public const string UpdateQuestData = "UpdateQuestData";
    public const string ClaimQuestReward = "ClaimQuestReward";
    public const string SetTimeZone = "SetTimeZone";
    public const string RemoveKorvu = "RemoveKorvu";
    public const string MoveKorvuToActive = "MoveKorvuToActive";
    /// <summary>
    /// CardCraftingData lists the cards for crafting and for dismantling alike, so the name of the
    /// function decides which of the two happens.
    /// </summary>
    public const string CraftCards = "CraftCards";
    public const string DismantleCards = "DismantleCards";
    public const string RerollQuest = "RerollQuest";
    public const string UpdateQuestsDebug = "UpdateQuestsDebug";
    public const string UnlockChest = "UnlockChest";
    public const string StartUnlockingChest = "StartUnlockingChest";
    public const string DeleteAccount = "DeleteAccount";
    public const string OpenCardPack = "OpenCardPack";
    public const string StartedRankedGame = "StartedRankedGame";
    public const string CheckRankedDisconnect = "CheckRankedDisconnect";
    /// <summary>
    /// The functions for friends answer with texts such as "200", which FriendSystemResponseCodes
    /// turns into enum values.
    /// </summary>
    public const string SendFriendRequest = "SendFriendRequest";
    public const string AcceptFriendRequest = "AcceptFriendRequest";
    public const string DeclineFriendRequest = "DeclineFriendRequest";
    public const string RemoveFriend = "RemoveFriend";
    public const string BlockPlayer = "BlockPlayer";
    public const string UnblockPlayer = "UnblockPlayer";
    public const string GetBlockedPlayers = "GetBlockedPlayers";
    public const string GetFriendsList = "GetFriendsList";
    public const string UpdateGameStatus = "UpdateGameStatus";
    public const string GenerateDeepLink = "GenerateDeepLink";
    public const string ConsumeDeepLink = "ConsumeDeepLink";
    /// <summary>
    /// A challenge reaches its receiver as a stored Notification whose content includes the id of
    /// the room.
    /// </summary>
    public const string ChallengePlayer = "ChallengePlayer";
    public const string GetNotifications = "GetNotifications";
    public const string GetPrivateRoom = "GetPrivateRoom";
    /// <summary>
    /// GameStartTimeData holds such a time for matches against the computer.
    /// </summary>
    public const string SetGameStartTime = "SetGameStartTime";
    public const string CheckUserData = "CheckUserData";
    public const string GrantFTUEChest = "GrantFTUEChest";
    public const string PrunePlayerNotifications = "PrunePlayerNotifications";
    public const string UpdatePlayerStatistics = "UpdatePlayerStatistics";
    public const string GetCommunityMessage = "GetCommunityMessage";

    // Unused:
    public const string SetGameEndTime = "SetGameEndTime";
    public const string DBPurge = "DBPurge";
    public const string AwardZozoveBasedOnLevel = "AwardZozoveBasedOnLevel";
}
