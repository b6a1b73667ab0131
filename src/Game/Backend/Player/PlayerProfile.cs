using Korvu.Records.Calls;

namespace Korvu.Game.Backend;

public sealed class PlayerProfile
{
    public DateTime? CreationTime { get; init; }

    /// <summary>Null until the server has sent them.</summary>
    public List<Statistic>? Statistics { get; set; }
}
