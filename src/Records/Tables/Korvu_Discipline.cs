namespace Korvu.Records.Tables;

public class Korvu_Discipline
{
    [NamedBy(typeof(GameEnums.DisciplineEnum))] public int id;
    public int levelRequirement;
}
