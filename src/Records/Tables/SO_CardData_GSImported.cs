/*
 * Holds the cards' texts and pictures; the getter exposes the list itself.
 */
using Korvu.Gameplay;

namespace Korvu.Records.Tables;

public class SO_CardData_GSImported : SO_GoogleSheetImporterBase
{
    public List<LocalCardData> localCards = [];

    public List<LocalCardData> GetLocalCards => localCards;
}
