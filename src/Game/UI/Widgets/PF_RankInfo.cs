using Korvu.Game.Battle.Match;

namespace Korvu.Game.UI.Widgets;

/// <summary>
/// Shows a player's rank as a belt. Its stripes show the degree, and its stars the progress to the next degree.
/// </summary>
public sealed class PF_RankInfo : Component
{
    static readonly ColorLibrary Colors = new();

    Painting belt = null!;

    /// <summary>The name of the belt. Null if there is no room for it.</summary>
    public UILocLabelTextMesh? graduatedBeltName { get; set; }

    /// <summary>Visible during a winning streak.</summary>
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
        // The first degree has no stripe. The belt has room for three stars, because the fourth one leads to the next
        // degree. Grand masters have no next degree, so their belt shows up to four.
        belt.Artwork = new Belt(Colors.GetColorRankBelt(rank), Math.Max(degree - 1, 0), stars,
            rank == MatchmakingRanking.RankBelt.GrandMaster ? 4 : 3);
        if (graduatedBeltName is not null)
        {
            graduatedBeltName.Set(new LocID($"Txt_{rank}"));
            graduatedBeltName.TextColour = Colors.GetColorRankBelt(rank);
        }
        winStreakText?.SetActive(streak > 2);
    }
}
