/*
 * Holds the definitions of player stats; the getter returns the list itself.
 */
using Varnkit;

namespace Korvu.Records.Tables;

public class SO_PlayerStats_GSImported : SO_GoogleSheetImporterBase
{
    public List<PlayerStat> definitionStats = [];

    public List<PlayerStat> GetDefinitionStats => definitionStats;
}
