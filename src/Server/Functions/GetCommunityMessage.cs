/*
 * Compares the time, the player's last claim and the account's age with the message in the
 * content, and answers with a default record if one of them rules it out. The claim time and the
 * coins go into the same player change. The record is sent bare, without a ResultsData around it.
 */
using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Returns a news text with a gift of coins (Zozove). Each player gets it once.</summary>
public sealed class GetCommunityMessage(PlayerStore players, ContentLookup data, Rewards rewards, TimeProvider time)
    : PlayerFunction(players)
{
    protected override object? Run(Player player)
    {
        var message = data.CommunityMessage;
        var now = time.GetUtcNow().UtcDateTime;
        // The end is exclusive. A claim counts only if it is not older than startTime: if the
        // message starts on day 10, a claim of day 8 was for an earlier one.
        if (now < message.startTime || now >= message.endTime
            || player.CommunityMessageClaim.lastClaimed >= message.startTime
            || (message.newUserOnly && player.CreationTime < message.startTime))
            return new CommunityMessageData();

        player.CommunityMessageClaim.lastClaimed = now;
        return new CommunityMessageData
        {
            text = message.text,
            startTime = message.startTime,
            endTime = message.endTime,
            unlockRewards = message.zozoveAmount > 0 ? [rewards.GrantZozove(player, message.zozoveAmount)] : [],
            messageActive = true,
        };
    }

    protected override string WriteAnswer(ResultsType results, object? record, string message) =>
        RecordJson.Write(record!);
}
