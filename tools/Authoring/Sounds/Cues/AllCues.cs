namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// All short sounds of the game. Most of their melodies use the notes G A B D E, like the music, so that both sound
/// good together.
/// </summary>
static class AllCues
{
    public static readonly Cue[] All =
    [
        .. InterfaceCues.All, .. CollectionCues.All, .. MatchCues.All, .. RewardCues.All, .. RankCues.All,
        .. PowerCues.All, .. CardCues.All,
    ];
}
