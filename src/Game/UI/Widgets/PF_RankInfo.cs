using Korvu.Game.Battle.Match;

namespace Korvu.Game.UI.Widgets;

/// <summary>A player's rank as the belt that he wears.</summary>
public sealed class PF_RankInfo : Component
{
    static readonly ColorLibrary Colors = new();

    Painting belt = null!;

    /// <summary>Names the belt, where there is room for it.</summary>
    public UILocLabelTextMesh? graduatedBeltName { get; set; }

    /// <summary>Shown while the player wins one match after the other.</summary>
    public SceneObject? winStreakText { get; set; }

    internal static PF_RankInfo AddTo(SceneObject parent)
    {
        var belt = parent.AddPainting(new Belt(Color.White, 0, 0), "Rank");
        belt.Area.SizeDelta = new(330, 46);
        return belt.Object.Add<PF_RankInfo>(info => info.belt = belt);
    }

    public void SetupRankInfo(MatchmakingRanking.RankInfo _rankInfo)
    {
        var (_, rank, degree, stars, streak) = _rankInfo;
        // The first degree has no mark, a fourth star is the next degree, and a grand master's stars go on for ever.
        belt.Artwork = new Belt(Colors.GetColorRankBelt(rank), Math.Max(degree - 1, 0), stars, rank == MatchmakingRanking.RankBelt.GrandMaster ? 4 : 3);
        if (graduatedBeltName is not null)
        {
            graduatedBeltName.Set(new LocID($"Txt_{rank}"));
            graduatedBeltName.TextColour = Colors.GetColorRankBelt(rank);
        }
        winStreakText?.SetActive(streak > 2);
    }
}
