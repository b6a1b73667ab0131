/*
 * Holds the card forging table; the getter returns the same list, so changes through it persist.
 */
using Korvu.Records.Backend;

namespace Korvu.Records.Tables;

public class SO_CardForging_GSImported : SO_GoogleSheetImporterBase
{
    public List<PlayfabDataClasses.CardForgingData> cardForgingData = [];

    public List<PlayfabDataClasses.CardForgingData> GetCardForgingData => cardForgingData;
}
