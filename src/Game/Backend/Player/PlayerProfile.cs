using Korvu.Records.Calls;

namespace Korvu.Game.Backend;

public sealed class PlayerProfile
{
    public DateTime? AccountCreationTime { get; init; }

    /// <summary>Null until the server has sent the statistics.</summary>
    public List<Statistic>? Statistics { get; set; }
}
