/*
 * Holds the card rarities; the getter returns the list itself, not a copy.
 */
using Varnkit;

namespace Korvu.Records.Tables;

public class SO_CardRarities_GSImported : SO_GoogleSheetImporterBase
{
    public List<CardRarity> allCardRarities = [];

    public List<CardRarity> GetAllCardRarities => allCardRarities;
}
