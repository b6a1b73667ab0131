using Korvu.Engine.Effects;

namespace Korvu.Gameplay;

/// <summary>The arrow with which the player looks for a target. It ends itself, with a target or without.</summary>
public abstract class TargetingArrow : Component
{
    const int Points = 10;
    const float PlaneHeight = 0.59f, Reach = 1, HighestBow = 1.8f;

    /// <summary>Between these lengths it appears. To whoever stands opposite it is seen whole.</summary>
    const float FadeFrom = 1, FadeTo = 2;

    static readonly Vector3 Parked = new(0, 0, 50);

    /// <summary>The tutorial takes fighters, or heroes, from the targets of new arrows.</summary>
    public static bool blockTargetingCards, blockTargetingEnemy, targetingArrowActive;

    public EffectTarget targetType;

    /// <summary>The chosen target as a message names it.</summary>
    public TargetData targetInfo = new();

    /// <summary>Raised whenever the arrow goes, also after a target has been chosen.</summary>
    public Action? onTargetNull;
    public Action<TargetInfo>? onTargetSelected;
    public BoardCreature? targetingCard;
    public List<BoardCreature> availableTargets = [];
    public Vector3 targetPosition, initialPos;
    public SceneObject lineArrow = null!, topRightClamp = null!, bottomRightClamp = null!;
    public float curveAmount;

    /// <summary>Draws the line whatever the touch does.</summary>
    public bool alwaysVisible;
    public bool validTargetSelected;
    public SceneObject? tapTargetText;

    /// <summary>What whoever is chosen has to expect, in the words of the card or the power.</summary>
    internal string Purpose { get; set; } = "";

    /// <summary>The player taps a target instead of dragging to it; forced, a drag does not change that.</summary>
    public bool tapTargeting, forceTapTargeting;

    bool visible, reset, startedLine, waitForCursorUp, tapTargetingTextShown;
    LineRenderer line = null!;

    public BoardCreature? selectedCard { get; set; }

    public PlayerAvatar? selectedPlayer { get; set; }

    protected static GameplayUIManager Screen => GameplayService.gameplayUIManager!;

    protected BoardCreature? Pointed => World.Pointer.Hit?.GetInParents<BoardCreature>();

    static GameState State => GameplayService.gameState;

    public virtual void Begin(Vector3 pos, List<BoardCreature> targets)
    {
        // Whoever drags has only this one touch, and chooses by ending it.
        waitForCursorUp |= tapTargeting && Screen.interactionHandler.GetInteractionGeneric() is InteractionGeneric.Began or InteractionGeneric.Held;
        (topRightClamp, bottomRightClamp, lineArrow, curveAmount) = (Screen.topRightClamp, Screen.bottomLeftClamp, Screen.lineArrow, Screen.curveAmount);
        (initialPos, availableTargets) = (pos, targets);
        Screen.currentTargetArrow = this;
        Screen.UpdateHighlightStates();
        RemoveDisallowedTargetsFTUE();
        HighlightPotenialTargets(true);
        // A pointer that was faster than the arrow enters nobody any more.
        if (Pointed is { } creature && availableTargets.Contains(creature))
            creature.SelectTarget(this);
    }

    /// <summary>The player has let go before the arrow could follow him.</summary>
    internal void Release() => CheckSelection(InteractionType.Ended);

    public void SetTapTargeting(bool _active, SceneObject? _text, bool _forceTapTargeting)
    {
        (tapTargeting, forceTapTargeting, tapTargetingTextShown) = (_active, _forceTapTargeting, false);
        tapTargetText = _text ?? tapTargetText;
        if (_forceTapTargeting)
            ShowPrompt();
    }

    public void DisableTapTargetingPrompt()
    {
        if (tapTargetText.OrNone() is not { IsActiveSelf: true } prompt)
            return;
        prompt.SetActive(false);
        Screen.HideSelectTargetTextPosition?.Invoke();
    }

    public virtual void OnCardSelected(BoardCreature creature) { }

    public virtual void OnCardUnselected(BoardCreature creature) { }

    public virtual void OnPlayerSelected(PlayerAvatar hero) { }

    public virtual void OnPlayerUnselected(PlayerAvatar hero) { }

    public void CreateTarget(Vector3 position) => targetPosition = position;

    public bool OpponentBoardContainsProvokingCreatures() =>
        State.currentOpponent!.board.cards.Exists(card => card.HasKeyword(CardPassivesEnum.Guardian));

    public void HighlightPotenialTargets(bool highlight)
    {
        foreach (var target in availableTargets)
        {
            if (!target.IsAlive())
                continue;
            target.isTargeted = highlight;
            target.SetTargetedHighlight(false);
        }
    }

    public void RemoveDisallowedTargetsFTUE() =>
        availableTargets.RemoveAll(target => target is PlayerAvatar ? blockTargetingEnemy : blockTargetingCards);

    /// <summary>Draws the line to a place on the board.</summary>
    public void UpdateLength(Vector3 newPosition)
    {
        if (!visible)
        {
            if (!reset)
                ResetLine(false, false);
            return;
        }
        var distance = Vector3.Distance(newPosition, initialPos);
        if (distance < Reach && !startedLine)
        {
            line.Enabled = false;
            lineArrow.SetActive(false);
            return;
        }
        startedLine = true;
        SetOpacity(Math.Clamp((distance - FadeFrom) / (FadeTo - FadeFrom), 0, 1));
        line.Enabled = true;
        lineArrow.SetActive(true);

        var (low, high) = (bottomRightClamp.Position, topRightClamp.Position);
        var tip = new Vector3(Math.Clamp(newPosition.X, low.X, high.X), newPosition.Y, Math.Clamp(newPosition.Z, low.Z, high.Z));
        var middle = (newPosition + initialPos) / 2 * new Vector3(1, 0, 1);
        // It rises from the table, and seen from above it also bends aside, the more the less it goes straight ahead.
        var way = Vector3.Normalize((newPosition - initialPos) * new Vector3(1, 0, 1));
        // A long one is flatter: from hero to hero it would leave the screen.
        var flatness = MathF.Max(curveAmount, (distance * distance / 4 - HighestBow * HighestBow) / (2 * HighestBow));
        var arch = flatness * Vector3.Normalize(new(-way.Z * way.X, 0.45f, way.X * way.X));
        var (from, to) = (tip - middle + arch, initialPos - middle + arch);
        for (var i = 0; i < Points; i++)
            line[i] = At(i == 0 ? 0.095f : i * 0.1f);
        var (end, before) = (At(0), At(0.1f));
        lineArrow.Position = end;
        lineArrow.LookAt(end + (end - before));
        reset = false;

        Vector3 At(float s) => Slerp(from, to, s) + middle - arch;
    }

    /// <summary>Parks the line and forgets the targets.</summary>
    public void ResetLine(bool destroy, bool initSelection)
    {
        lineArrow.OrNone()?.SetActive(false);
        if (tapTargetText.IsAlive())
        {
            tapTargetText.SetActive(false);
            Screen.HideSelectTargetTextPosition?.Invoke();
        }
        line.Enabled = false;
        HighlightPotenialTargets(false);
        for (var i = 0; i < Points; i++)
            line[i] = Parked;
        if (lineArrow.IsAlive())
            (lineArrow.Position, lineArrow.Rotation) = (Parked, Quaternion.Identity);
        if (Screen.currentTargetArrow == this)
            Screen.currentTargetArrow = null;
        Screen.UpdateHighlightStates();
        (reset, startedLine) = (true, false);
        if (destroy)
            Object.Destroy();
    }

    protected override void OnCreate()
    {
        targetingArrowActive = true;
        line = Get<LineRenderer>()!;
        line.Count = Points;
        line.Enabled = false;
    }

    protected override void Update()
    {
        if (!Screen.IsAlive() || lineArrow is null)
            return;
        var type = Screen.interactionHandler.GetInteractionType();
        var point = Vector3.Zero;
        if (State.currentPlayer is { isActivePlayer: true })
        {
            visible = alwaysVisible || type == InteractionType.Drag || visible && type != InteractionType.Ended;
            if (World.Stage.MainCamera is { } camera)
                point = camera.ScreenToRay(World.Input.PointerPosition).Meet(new(0, PlaneHeight, 0), Vector3.UnitY) ?? Vector3.Zero;
        }
        else
        {
            Object.Destroy();
        }
        UpdateLength(point);
        if (!waitForCursorUp)
            CheckSelection(type);
        else if (type == InteractionType.Ended)
        {
            waitForCursorUp = false;
            if (tapTargeting && !tapTargetingTextShown)
                ShowPrompt();
        }
        else if (type == InteractionType.Drag)
        {
            waitForCursorUp = false;
            tapTargeting &= forceTapTargeting;
        }
    }

    protected override void OnDestroy()
    {
        targetingArrowActive = false;
        if (Screen.IsAlive())
            ResetLine(false, false);
        onTargetNull?.Invoke();
    }

    /// <summary>The player has let go where there is nobody to be chosen.</summary>
    protected virtual void OnMissed() { }

    protected void Select(BoardCreature? creature, PlayerAvatar? hero)
    {
        (selectedCard, selectedPlayer, validTargetSelected) = (creature, hero, true);
        ((BoardCreature?)hero ?? creature)!.SetTargetedHighlight(true);
    }

    protected void Unselect(BoardCreature target)
    {
        target.SetTargetedHighlight(false);
        (selectedCard, selectedPlayer, validTargetSelected) = (null, null, false);
    }

    void CheckSelection(InteractionType type)
    {
        if (tapTargeting)
        {
            // The second half of a double click only means again who aims, and a key of the screen is no target.
            if (type != InteractionType.Tap || World.Pointer.IsRepeat || World.Pointer.Hit?.GetInParents<Button>() is not null || targetingCard is not null && selectedCard == targetingCard && selectedPlayer is null)
                return;
            DisableTapTargetingPrompt();
        }
        else if (type != InteractionType.Ended)
        {
            return;
        }
        if (onTargetSelected is null || !validTargetSelected)
        {
            OnMissed();
            onTargetNull?.Invoke();
        }
        else
        {
            // Who has chosen a target has not let go without one.
            onTargetNull = null;
            onTargetSelected(new TargetInfo(targetingCard, selectedCard, selectedPlayer));
        }
        if (this.IsAlive())
            Object.Destroy();
        Enabled = false;
    }

    void ShowPrompt()
    {
        tapTargetingTextShown = true;
        tapTargetText?.SetActive(true);
        Screen.SetSelectTargetTextPosition?.Invoke();
    }

    void SetOpacity(float opacity)
    {
        line.Material.Set("_OpacityPercent", opacity);
        if (lineArrow.Children is [var head, ..] && head.Get<MeshRenderer>()?.Material is { } material)
            material.Set("_OpacityPercent", opacity);
    }

    /// <summary>Turns from one direction to the other, and changes the length evenly.</summary>
    static Vector3 Slerp(Vector3 from, Vector3 to, float amount)
    {
        var (a, b) = (from.Length(), to.Length());
        if (a < 1e-5f || b < 1e-5f)
            return Vector3.Lerp(from, to, amount);
        var (start, end) = (from / a, to / b);
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(start, end), -1, 1));
        var direction = angle < 1e-3f ? Vector3.Lerp(start, end, amount)
            : (start * MathF.Sin((1 - amount) * angle) + end * MathF.Sin(amount * angle)) / MathF.Sin(angle);
        return direction * float.Lerp(a, b, amount);
    }

    public readonly record struct TargetInfo(BoardCreature? targetingCard, BoardCreature? selectedCard, PlayerAvatar? selectedPlayer);
}
