namespace Korvu.Game.Backend;

/// <summary>The result of choosing a discipline: its starting cards.</summary>
public sealed class DisciplineSelectedData
{
    public bool disciplineNotAvailable;
    public List<RewardData> newDisciplineCards = [];
}
