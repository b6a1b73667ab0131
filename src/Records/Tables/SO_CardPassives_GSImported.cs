/*
 * Holds the card keywords; the getter exposes the list, not a copy.
 */
using Varnkit;

namespace Korvu.Records.Tables;

public class SO_CardPassives_GSImported : SO_GoogleSheetImporterBase
{
    public List<Passive> keywords = [];

    public List<Passive> GetKeywords => keywords;
}
