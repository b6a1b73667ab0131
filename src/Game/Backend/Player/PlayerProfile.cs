/*
 * Holds a player's creation time, fixed once constructed, and replaceable statistics.
 */
using Korvu.Records.Calls;

namespace Korvu.Game.Backend;

public sealed class PlayerProfile
{
    public DateTime? AccountCreationTime { get; init; }

    public List<Statistic>? Statistics { get; set; }
}
