/*
 * Holds the card types; the getter exposes the list, not a copy.
 */
using Varnkit;

namespace Korvu.Records.Tables;

public class SO_CardTypesData_GSImported : SO_GoogleSheetImporterBase
{
    public List<CardType> allCardTypes = [];

    public List<CardType> GetAllCardTypes => allCardTypes;
}
