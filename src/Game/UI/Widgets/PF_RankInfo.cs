using Korvu.Game.Battle.Match;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows a player's rank as a belt with stripes and stars.</summary>
public sealed class PF_RankInfo : Component
{
    static readonly ColorLibrary Colors = new();

    ArtworkImage beltPainting = null!;

    /// <summary>Currently never set.</summary>
    public UILocLabelTextMesh? graduatedBeltName { get; set; }

    /// <summary>Currently never set.</summary>
    public SceneObject? winStreakText { get; set; }

    internal static PF_RankInfo AddTo(SceneObject parent)
    {
        var beltPainting = parent.AddPainting(new Belt(Color.White, StripeCount: 0, StarCount: 0), "Rank");
        beltPainting.Area.SizeDelta = new(330, 46);
        return beltPainting.Object.Add<PF_RankInfo>(info => info.beltPainting = beltPainting);
    }

    public void SetupRankInfo(MatchmakingRanking.RankInfo _rankInfo)
    {
        var (_, rankBelt, degree, starCount, winStreak) = _rankInfo;
        // The first degree has no stripe.
        var stripeCount = Math.Max(degree - 1, 0);
        // A fourth star leads to the next degree, so most belts show at most three. Grand masters have no degrees and
        // can get more stars, of which their belt shows the first four.
        var maxStarCount = rankBelt == MatchmakingRanking.RankBelt.GrandMaster ? 4 : 3;
        beltPainting.Artwork = new Belt(Colors.GetColorRankBelt(rankBelt), stripeCount, starCount, maxStarCount);
        if (graduatedBeltName is not null)
        {
            graduatedBeltName.Set(new LocID($"Txt_{rankBelt}"));
            graduatedBeltName.TextColour = Colors.GetColorRankBelt(rankBelt);
        }
        winStreakText?.SetActive(winStreak > 2);
    }
}
