/*
 * Holds the card sets; the getter exposes the list, not a copy.
 */
using Varnkit;

namespace Korvu.Records.Tables;

public class SO_CardSets_GSImported : SO_GoogleSheetImporterBase
{
    public List<CardSet> allCardSets = [];

    public List<CardSet> GetAllCardSets => allCardSets;
}
