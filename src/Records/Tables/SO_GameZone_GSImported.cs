/*
 * Holds the types of game zones; the getter returns the list itself.
 */
using Varnkit;

namespace Korvu.Records.Tables;

public class SO_GameZone_GSImported : SO_GoogleSheetImporterBase
{
    public List<GameZoneType> gameZoneTypes = [];

    public List<GameZoneType> GetGameZoneTypes => gameZoneTypes;
}
