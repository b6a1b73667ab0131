namespace Korvu.Authoring.Sounds.Cues;

/// <summary>All short sounds of the game.</summary>
static class AllCues
{
    public static readonly Cue[] All =
    [
        .. InterfaceCues.All, .. MenuCues.All, .. MatchCues.All, .. RewardCues.All, .. RankCues.All,
        .. PowerCues.All, .. CardCues.All,
    ];
}
