/*
 * Pairs a discipline, stored as its enum value, with a required level.
 */
namespace Korvu.Records.Tables;

public class Korvu_Discipline
{
    [EnumValue(typeof(GameEnums.DisciplineEnum))] public int id;
    public int levelRequirement;
}
