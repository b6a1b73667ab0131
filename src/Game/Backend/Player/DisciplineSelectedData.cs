/*
 * Carries the outcome of User.DisciplineSelection, whose cards are filled in only on success.
 */
namespace Korvu.Game.Backend;

public sealed class DisciplineSelectedData
{
    public bool disciplineNotAvailable;
    public List<RewardData> newDisciplineCards = [];
}
