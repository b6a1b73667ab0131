using Korvu.Records.Calls;

namespace Korvu.Game.Backend;

/// <summary>When the account was created, and the player's statistics, which arrive a little later.</summary>
public sealed class PlayerProfile
{
    public DateTime? Created { get; init; }

    public List<Statistic>? Statistics { get; set; }
}
