/*
 * Checks the player's difference from UTC and stores it only if it is in range.
 */
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Stores the player's time zone, which determines when the player gets new quests.</summary>
public sealed class SetTimeZone(PlayerStore players) : PlayerFunction<PlayerTimeZoneDifference>(players)
{
    /// <summary>
    /// UTC+14 is the largest offset in use.
    /// </summary>
    static readonly TimeSpan MaxUtcDifference = TimeSpan.FromHours(14);

    protected override object? Run(Player player, PlayerTimeZoneDifference request)
    {
        // Both limits are allowed: 14:00 passes, 14:01 does not. Comparing with each avoids
        // Duration, which overflows for TimeSpan.MinValue.
        if (request.timeDifference < -MaxUtcDifference || request.timeDifference > MaxUtcDifference)
            throw new Refusal("There is no such time zone.");
        player.TimeZone.timeDifference = request.timeDifference;
        return null;
    }
}
