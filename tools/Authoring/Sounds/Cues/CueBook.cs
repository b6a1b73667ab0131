namespace Korvu.Authoring.Sounds.Cues;

/// <summary>
/// All short sounds of the game. Their pitches belong to the theme's scale, G A B D E, so that cues never fight the
/// music.
/// </summary>
static class CueBook
{
    public static readonly Cue[] All =
    [
        .. InterfaceCues.All, .. CollectionCues.All, .. MatchCues.All, .. RewardCues.All, .. RankCues.All,
        .. PowerCues.All, .. CardCues.All,
    ];
}
