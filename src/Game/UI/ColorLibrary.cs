/*
 * Maps each rank belt to its colour through a list that can be replaced on creation.
 */
using static Korvu.Game.Battle.Match.MatchmakingRanking;

namespace Korvu.Game.UI;

/// <summary>The colours of the belts that players earn with their rank.</summary>
public sealed class ColorLibrary
{
    public List<(RankBelt Belt, Color Color)> BeltRankColor { get; init; } =
    [
        (RankBelt.White, Color.Parse("#F7F2E6")), (RankBelt.Yellow, Color.Parse("#FFE04A")),
        (RankBelt.Gold, Color.Parse("#E6A81E")),
        (RankBelt.Orange, Color.Parse("#F5832B")), (RankBelt.Green, Color.Parse("#4FB35A")),
        (RankBelt.Blue, Color.Parse("#3B83E0")),
        (RankBelt.Purple, Color.Parse("#8A55C9")), (RankBelt.Brown, Color.Parse("#8B5A3A")),
        (RankBelt.Red, Color.Parse("#D8343F")),
        (RankBelt.Black, Color.Parse("#35303C")), (RankBelt.GrandMaster, Color.Parse("#FF5FA2")),
    ];

    /// <summary>
    /// Find returns a zeroed entry if the belt is not in the list. The test for a belt above 0
    /// recognises that case, and the result is then the default colour.
    /// </summary>
    public Color GetColorRankBelt(RankBelt belt) =>
        BeltRankColor.Find(entry => entry.Belt == belt) is { Belt: > 0 } found ? found.Color : default;
}
