/*
 * Holds the definitions of card stats; the getter returns the list itself.
 */
using Varnkit;

namespace Korvu.Records.Tables;

public class SO_CardStats_GSImported : SO_GoogleSheetImporterBase
{
    public List<CardStat> definitionStats = [];

    public List<CardStat> GetDefinitionStats => definitionStats;
}
