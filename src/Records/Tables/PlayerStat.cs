/*
 * Extends the general stat definition with the player stat it describes.
 */
using Korvu.Records;

namespace Varnkit;

public class PlayerStat : DefinitionStat
{
    public GameEnums.PlayerStatsEnum playerStatType;
}
