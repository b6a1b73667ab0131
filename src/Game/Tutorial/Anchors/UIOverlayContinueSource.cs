/*
 * Creates the source for a ContinueSourceEnum value, gives it the three callbacks and starts it
 * listening. Subclasses implement Listen and invoke Continue once the awaited action has happened.
 * Only sources for dragged actions also use the start and end callbacks.
 */
namespace Korvu.Game.Tutorial.Anchors;

/// <summary>Reports when the player starts, completes or cancels the action that continues the tutorial.</summary>
public abstract class UIOverlayContinueSource
{
    public Action? Continue { get; private set; }

    /// <summary>
    /// Can run several times for one source: at the start of each drag and again just before
    /// completion.
    /// </summary>
    public Action? PlayerStartAction { get; private set; }

    /// <summary>Runs only when the player cancels the action.</summary>
    public Action? PlayerEndAction { get; private set; }

    public static UIOverlayContinueSource CreateContinueSource(ContinueSourceEnum _source, Action? _onContinue,
        Action? _onPlayerStartAction, Action? _onPlayerEndAction)
    {
        // ScreenTap and any unlisted value give a source that waits for a tap.
        UIOverlayContinueSource source = _source switch
        {
            ContinueSourceEnum.CardPlayed => new CardPlayedContinueSource(),
            ContinueSourceEnum.EndTurn => new EndTurnContinueSource(),
            ContinueSourceEnum.FighterAttacked => new FighterAttackContinueSource(),
            ContinueSourceEnum.HandCardPreviewed => new PreviewHandCardContinueSource(),
            ContinueSourceEnum.BoardCardPreviewed => new PreviewBoardCardContinueSource(),
            ContinueSourceEnum.KorvuPowerPreviewed => new PreviewKorvuPowerContinueSource(),
            ContinueSourceEnum.AttackedWithWeapon => new WeaponAttackContinueSource(),
            ContinueSourceEnum.KorvuPowerUsed => new KorvuPowerUsedContinueSource(),
            _ => new TapContinueSource(),
        };
        (source.Continue, source.PlayerStartAction, source.PlayerEndAction) =
            (_onContinue, _onPlayerStartAction, _onPlayerEndAction);
        // Comes after the callbacks are assigned, because a source that reported while they were
        // still null would be ignored without an error.
        source.Listen();
        return source;
    }

    protected abstract void Listen();
}
