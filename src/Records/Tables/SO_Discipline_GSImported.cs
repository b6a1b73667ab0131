/*
 * Holds the disciplines together with the level that each one requires.
 */
namespace Korvu.Records.Tables;

public class SO_Discipline_GSImported : SO_GoogleSheetImporterBase
{
    public List<Korvu_Discipline> allDisciplines = [];
}
