namespace Korvu.Game.Backend;

/// <summary>The result of choosing a discipline for a creature.</summary>
public sealed class DisciplineSelectedData
{
    public bool disciplineNotAvailable;
    public List<RewardData> newDisciplineCards = [];
}
