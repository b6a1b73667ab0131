using Korvu.Records.Calls;

namespace Korvu.Game.Backend;

/// <summary>The life of the account, and its named numbers once they have arrived.</summary>
public sealed class PlayerProfile
{
    public DateTime? Created { get; init; }

    public List<Statistic>? Statistics { get; set; }
}
