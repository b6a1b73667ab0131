/*
 * Holds what the previews of cards and powers share: the overlay that waits for a tap, and the
 * choice of what the notes explain. A subclass calls AddCommonParts while it is built, before
 * anything is shown. WaitForTap then keeps a callback, turns off the input of the board and shows
 * the overlay; UI_ScreenTap runs the callback and undoes this. The Explain methods turn abilities
 * into pairs of name and text for PreviewNotes.
 */
namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>Shows an enlarged card or power with explanations.</summary>
public abstract class UI_RuntimePreviewManager : Component
{
    /// <summary>
    /// Null means that nobody waits for a tap.
    /// </summary>
    Action? waitForTap;

    /// <summary>Only these effects are explained.</summary>
    public List<AbilityEffect> effectWhiteList = [AbilityEffect.Stun, AbilityEffect.PermaStun, AbilityEffect.Purify];

    public Button overlayButton = null!;
    public SceneObject tapToCloseText = null!;

    internal PreviewNotes notes = null!;

    /// <summary>Blocks the board until the player taps.</summary>
    public void WaitForTap(Action _afterTap)
    {
        waitForTap = _afterTap;
        SetWaiting(true);
    }

    /// <summary>
    /// Tells the caller whether there was a wait to end; if not, nothing is changed.
    /// </summary>
    public bool CloseIfAwaitingTap()
    {
        if (waitForTap is null)
            return false;
        UI_ScreenTap();
        return true;
    }

    public void UI_ScreenTap()
    {
        var afterTap = waitForTap;
        // Cleared before the call, so that the callback cannot be run a second time from within
        // itself. The board's input comes back only after it has returned.
        waitForTap = null;
        afterTap?.Invoke();
        SetWaiting(false);
    }

    protected static void RemoveTargetArrow()
    {
        if (GameplayService.gameplayUIManager is { } screen)
            screen.currentTargetArrow.NullIfDestroyed()?.Object.Destroy();
    }

    internal IEnumerable<(string Name, string Text)> GetGlossary(RuntimePower power) =>
    [
        .. ExplainPassives(ownPassiveIds: [], power.abilities),
        .. ExplainEffects(power.abilities.Select(static ability => ability.abilityEffectType)),
    ];

    /// <summary>
    /// Each effect is explained once, in the order in which it first appears, and only if it is on
    /// the white list.
    /// </summary>
    protected IEnumerable<(string, string)> ExplainEffects(IEnumerable<AbilityEffect> effects) =>
        effects.Distinct().Where(effectWhiteList.Contains).Select(static effect =>
            (KorvuStringGenerator.GetEffectName((int)effect), KorvuStringGenerator.GetEffectDesc((int)effect)));

    protected static IEnumerable<(string, string)> ExplainPassives(IEnumerable<int> ownPassiveIds,
        IEnumerable<RuntimeAbility> abilities)
    {
        // An ability that changes a passive names it by its number; a value that is no number is
        // dropped by OfType.
        var grantedPassiveIds = abilities
            .Where(static ability => ability.abilityEffectType == AbilityEffect.ChangePassive)
            .Select(static ability => ability.Get(AbilityKeywords.Passive)).OfType<int>();
        // Own passives come first, and one that is both owned and granted is explained once.
        return ownPassiveIds.Concat(grantedPassiveIds).Distinct()
            .Select(static id => (KorvuStringGenerator.GetPassiveName(id), KorvuStringGenerator.GetPassiveDesc(id)));
    }

    internal void AddCommonParts()
    {
        notes = PreviewNotes.AddTo(Object);
        var tapArea = Object.AddArea("Tap");
        // Reaches 600 beyond each side of the preview, so that taps beside it count as well.
        tapArea.Fill(-600, -600, -600, -600);
        overlayButton = tapArea.Object.Add<Button>();
        // As the first child it is drawn behind its siblings, so it dims the board and not the
        // preview.
        tapArea.Object.SiblingIndex = 0;
        tapArea.Object.Add<Image>(image => image.Color = Color.Ink.WithAlpha(0.5f));
        overlayButton.OnClick += UI_ScreenTap;
        var hint = Object.AddPainting(new ClothStrip(Palette.Plum), "Hint");
        hint.IsRaycastTarget = false;
        hint.Area.Place(new(0.5f, 0), new(0, 60), new(520, 76));
        hint.Object.AddLabel(LocIDs.Battle_TapToClose, TextStyle.Caption with { Size = 42 }).Area.Fill(44, 2, 44, 2);
        tapToCloseText = hint.Object;
        // Switched off directly and not through SetWaiting, which would also touch the input of
        // the board.
        tapArea.Object.SetActive(false);
        tapToCloseText.SetActive(false);
    }

    void SetWaiting(bool isWaiting)
    {
        if (GameplayService.gameplayUIManager is { } screen)
            screen.inputEnabled = !isWaiting;
        overlayButton.Object.SetActive(isWaiting);
        tapToCloseText.SetActive(isWaiting);
    }
}
