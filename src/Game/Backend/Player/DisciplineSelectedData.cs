namespace Korvu.Game.Backend;

/// <summary>The cards that came with a discipline.</summary>
public sealed class DisciplineSelectedData
{
    public bool disciplineNotAvailable;
    public List<RewardData> newDisciplineCards = [];
}
