namespace Korvu.Records.Tables;

public class Korvu_Discipline
{
    public int id;
    public int levelRequirement;
}
