using Korvu.Engine.Effects;

namespace Korvu.Gameplay;

/// <summary>The arrow with which the player selects a target. Its object is destroyed after the selection.</summary>
public abstract class TargetingArrow : Component
{
    const int PointCount = 10;
    const float TipHeight = 0.59f, MinLength = 1, InvisibleLength = 1, OpaqueLength = 2, MaxCurveHeight = 1.8f;

    static readonly Vector3 HiddenPosition = new(0, 0, 50);

    /// <summary>Whether the tutorial excludes fighters or heroes from the targets.</summary>
    public static bool blockTargetingCards, blockTargetingEnemy;
    public static bool targetingArrowActive;

    public EffectTarget targetType;

    /// <summary>The selected target as it is sent to the referee.</summary>
    public TargetData targetInfo = new();

    /// <summary>Called if the player selects no target.</summary>
    public Action? onTargetNull;
    public Action<TargetInfo>? onTargetSelected;

    /// <summary>The fighter, hero or power that needs a target. Null for a card from the hand.</summary>
    public BoardCreature? targetingCard;
    public List<BoardCreature> availableTargets = [];
    public Vector3 targetPosition, initialPos;

    /// <summary>The head of the arrow.</summary>
    public SceneObject lineArrow = null!;

    /// <summary>
    /// Opposite corners of the area that the arrow can reach. Despite its name, the second one is at the bottom left.
    /// </summary>
    public SceneObject topRightClamp = null!, bottomRightClamp = null!;

    /// <summary>How flat short arrows are.</summary>
    public float curveAmount;

    /// <summary>Whether the arrow is visible even if the player does not drag it.</summary>
    public bool alwaysVisible;
    public bool validTargetSelected;
    public SceneObject? tapTargetText;

    /// <summary>What happens to the selected target, as a text for the player.</summary>
    internal string EffectDescription { get; set; } = "";

    /// <summary>
    /// Whether the player taps a target instead of dragging the arrow to it. A drag turns this off, unless tapping is
    /// forced.
    /// </summary>
    public bool tapTargeting, forceTapTargeting;

    bool visible, reset, startedLine, waitForCursorUp, tapTargetingTextShown;
    LineRenderer line = null!;

    public BoardCreature? selectedCard { get; set; }

    public PlayerAvatar? selectedPlayer { get; set; }

    protected static GameplayUIManager Screen => GameplayService.gameplayUIManager!;

    protected BoardCreature? CreatureUnderPointer => World.Pointer.ObjectUnderPointer?.GetInParents<BoardCreature>();

    static GameState State => GameplayService.gameState;

    public virtual void Begin(Vector3 pos, List<BoardCreature> targets)
    {
        // If the player has to tap the target, the touch that created the arrow must end first.
        waitForCursorUp |= tapTargeting
            && Screen.interactionHandler.GetInteractionGeneric() is InteractionGeneric.Began or InteractionGeneric.Held;
        (topRightClamp, bottomRightClamp, lineArrow, curveAmount) =
            (Screen.topRightClamp, Screen.bottomLeftClamp, Screen.lineArrow, Screen.curveAmount);
        (initialPos, availableTargets) = (pos, targets);
        Screen.currentTargetArrow = this;
        Screen.UpdateHighlightStates();
        RemoveDisallowedTargetsFTUE();
        HighlightPotenialTargets(true);
        // The pointer may already be above a target when the arrow appears.
        if (CreatureUnderPointer is { } creature && availableTargets.Contains(creature))
            creature.SelectTarget(this);
    }

    /// <summary>Ends the selection. Called if the player released the pointer before the arrow existed.</summary>
    internal void Release() => TryCompleteSelection(InteractionType.Ended);

    public void SetTapTargeting(bool _active, SceneObject? _text, bool _forceTapTargeting)
    {
        (tapTargeting, forceTapTargeting, tapTargetingTextShown) = (_active, _forceTapTargeting, false);
        tapTargetText = _text ?? tapTargetText;
        if (_forceTapTargeting)
            ShowPrompt();
    }

    public void DisableTapTargetingPrompt()
    {
        if (tapTargetText.NullIfDestroyed() is not { IsActiveSelf: true } prompt)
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

    /// <summary>Draws the arrow to a position on the board.</summary>
    public void UpdateLength(Vector3 newPosition)
    {
        if (!visible)
        {
            if (!reset)
                ResetLine(false, false);
            return;
        }
        var distance = Vector3.Distance(newPosition, initialPos);
        if (distance < MinLength && !startedLine)
        {
            line.Enabled = false;
            lineArrow.SetActive(false);
            return;
        }
        startedLine = true;
        SetOpacity(Math.Clamp((distance - InvisibleLength) / (OpaqueLength - InvisibleLength), 0, 1));
        line.Enabled = true;
        lineArrow.SetActive(true);

        var (min, max) = (bottomRightClamp.Position, topRightClamp.Position);
        var tip = new Vector3(Math.Clamp(newPosition.X, min.X, max.X), newPosition.Y,
            Math.Clamp(newPosition.Z, min.Z, max.Z));
        var middle = (newPosition + initialPos) / 2 * new Vector3(1, 0, 1);
        // Long arrows are flatter, because they would otherwise leave the screen.
        var flatness =
            MathF.Max(curveAmount, (distance * distance / 4 - MaxCurveHeight * MaxCurveHeight) / (2 * MaxCurveHeight));
        // The arrow is an arc above the table. The camera looks straight down and would not show this, so the arc also
        // bends to the side, unless the arrow points straight up the screen.
        var direction = Vector3.Normalize((newPosition - initialPos) * new Vector3(1, 0, 1));
        var arcCenterToMiddle =
            flatness * Vector3.Normalize(new(-direction.Z * direction.X, 0.45f, direction.X * direction.X));
        var (centerToTip, centerToStart) =
            (tip - middle + arcCenterToMiddle, initialPos - middle + arcCenterToMiddle);
        for (var i = 0; i < PointCount; i++)
            line[i] = GetPoint(i == 0 ? 0.095f : i * 0.1f);
        var (end, previousPoint) = (GetPoint(0), GetPoint(0.1f));
        lineArrow.Position = end;
        lineArrow.LookAt(end + (end - previousPoint));
        reset = false;

        Vector3 GetPoint(float ratio) => Slerp(centerToTip, centerToStart, ratio) + middle - arcCenterToMiddle;
    }

    /// <summary>Hides the arrow and the highlights of its targets.</summary>
    public void ResetLine(bool destroy, bool initSelection)
    {
        lineArrow.NullIfDestroyed()?.SetActive(false);
        if (tapTargetText.IsAlive())
        {
            tapTargetText.SetActive(false);
            Screen.HideSelectTargetTextPosition?.Invoke();
        }
        line.Enabled = false;
        HighlightPotenialTargets(false);
        for (var i = 0; i < PointCount; i++)
            line[i] = HiddenPosition;
        if (lineArrow.IsAlive())
            (lineArrow.Position, lineArrow.Rotation) = (HiddenPosition, Quaternion.Identity);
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
        line.Count = PointCount;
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
                point = camera.ScreenToRay(World.Input.PointerPosition).Intersect(new(0, TipHeight, 0), Vector3.UnitY)
                    ?? Vector3.Zero;
        }
        else
        {
            Object.Destroy();
        }
        UpdateLength(point);
        if (!waitForCursorUp)
            TryCompleteSelection(type);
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

    /// <summary>Called if there is no valid target under the pointer when the selection ends.</summary>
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

    void TryCompleteSelection(InteractionType type)
    {
        if (tapTargeting)
        {
            // Ignores clicks on buttons and on the object from which the arrow starts, and the second click of the
            // double click that created the arrow.
            if (type != InteractionType.Tap || World.Pointer.IsDoubleClick
                || World.Pointer.ObjectUnderPointer?.GetInParents<Button>() is not null
                || targetingCard is not null && selectedCard == targetingCard && selectedPlayer is null)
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
            // Otherwise OnDestroy would report that the player has selected no target.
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

    /// <summary>Interpolates the direction and the length separately.</summary>
    static Vector3 Slerp(Vector3 from, Vector3 to, float amount)
    {
        var (fromLength, toLength) = (from.Length(), to.Length());
        if (fromLength < 1e-5f || toLength < 1e-5f)
            return Vector3.Lerp(from, to, amount);
        var (start, end) = (from / fromLength, to / toLength);
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(start, end), -1, 1));
        var direction = angle < 1e-3f ? Vector3.Lerp(start, end, amount)
            : (start * MathF.Sin((1 - amount) * angle) + end * MathF.Sin(amount * angle)) / MathF.Sin(angle);
        return direction * float.Lerp(fromLength, toLength, amount);
    }

    public readonly record struct TargetInfo(BoardCreature? targetingCard, BoardCreature? selectedCard,
        PlayerAvatar? selectedPlayer);
}
