using Korvu.Engine.Effects;

namespace Korvu.Gameplay;

public abstract class TargetingArrow : Component
{
    const int PointCount = 10;
    const float TipHeight = 0.59f, MinLengthToAppear = 1, FadeInStartLength = 1, FadeInEndLength = 2, MaxBend = 1.8f;

    static readonly Vector3 HiddenPosition = new(0, 0, 50);

    public static bool blockTargetingCards;

    /// <summary>Excludes the heroes of both players from the targets.</summary>
    public static bool blockTargetingEnemy;
    public static bool targetingArrowActive;

    public EffectTarget targetType;

    /// <summary>Called when the selection ends without a target, and again when the arrow is then destroyed.</summary>
    public Action? onTargetNull;
    public Action<TargetInfo>? onTargetSelected;

    /// <summary>Null while a card is played from the hand.</summary>
    public BoardCreature? targetingCard;
    public List<BoardCreature> availableTargets = [];
    public Vector3 targetPosition, initialPos;

    /// <summary>The head of the arrow.</summary>
    public SceneObject lineArrow = null!;

    /// <summary>
    /// The arrow's tip stays between these two corners. Despite its name, bottomRightClamp is the bottom left one.
    /// </summary>
    public SceneObject topRightClamp = null!, bottomRightClamp = null!;

    /// <summary>Higher values make short arrows bend less.</summary>
    public float curveAmount;

    public bool alwaysVisible;
    public bool validTargetSelected;
    public SceneObject? tapTargetText;

    internal string EffectDescription { get; set; } = "";

    public bool tapTargeting;

    /// <summary>Whether <see cref="tapTargeting"/> stays on when the player drags the pointer.</summary>
    public bool forceTapTargeting;

    bool isAllowedToAppear, reset, startedLine, waitForCursorUp, tapTargetingTextShown;
    LineRenderer line = null!;

    public BoardCreature? selectedCard { get; set; }

    public PlayerAvatar? selectedPlayer { get; set; }

    public TargetData targetInfo => selectedPlayer is not null ? TargetData.Hero(selectedPlayer.playerInfo)
        : selectedCard?.card is { } card ? TargetData.Card(card) : new();

    protected static GameplayUIManager Screen => GameplayService.gameplayUIManager!;

    protected BoardCreature? TargetUnderPointer =>
        World.Pointer.ObjectUnderPointer?.GetInParents<BoardCreature>();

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
        HighlightPotenialTargets(highlight: true);
        if (TargetUnderPointer is { } target && availableTargets.Contains(target))
            target.SelectTarget(this);
    }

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

    public virtual void OnCardSelected(BoardCreature fighter) { }

    public virtual void OnCardUnselected(BoardCreature fighter) { }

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
        if (!isAllowedToAppear)
        {
            if (!reset)
                ResetLine(destroy: false, initSelection: false);
            return;
        }
        var distance = Vector3.Distance(newPosition, initialPos);
        if (distance < MinLengthToAppear && !startedLine)
        {
            line.Enabled = false;
            lineArrow.SetActive(false);
            return;
        }
        startedLine = true;
        SetOpacity(Math.Clamp((distance - FadeInStartLength) / (FadeInEndLength - FadeInStartLength), 0, 1));
        line.Enabled = true;
        lineArrow.SetActive(true);

        var (min, max) = (bottomRightClamp.Position, topRightClamp.Position);
        var tip = new Vector3(Math.Clamp(newPosition.X, min.X, max.X), newPosition.Y,
            Math.Clamp(newPosition.Z, min.Z, max.Z));
        var middle = (newPosition + initialPos) / 2 * new Vector3(1, 0, 1);
        // The camera looks straight down and does not show the height of the arc, so the arc also bends to the side.
        var direction = Vector3.Normalize((newPosition - initialPos) * new Vector3(1, 0, 1));
        var bendDirection = Vector3.Normalize(new(-direction.Z * direction.X, 0.45f, direction.X * direction.X));
        // The arc centre of a long arrow is further away, so that the arrow bends less and stays on the screen.
        var arcCenterDistance = MathF.Max(curveAmount, (distance * distance / 4 - MaxBend * MaxBend) / (2 * MaxBend));
        var arcCenterToMiddle = arcCenterDistance * bendDirection;
        var (centerToTip, centerToStart) =
            (tip - middle + arcCenterToMiddle, initialPos - middle + arcCenterToMiddle);
        for (var i = 0; i < PointCount; i++)
            line[i] = GetPoint(i == 0 ? 0.095f : i * 0.1f);
        var (headPosition, pointBehindHead) = (GetPoint(0), GetPoint(0.1f));
        lineArrow.Position = headPosition;
        lineArrow.LookAt(headPosition + (headPosition - pointBehindHead));
        reset = false;

        Vector3 GetPoint(float fractionFromTip) =>
            Slerp(centerToTip, centerToStart, fractionFromTip) + middle - arcCenterToMiddle;
    }

    /// <summary>Hides the arrow, its prompt and the highlights of its targets.</summary>
    /// <param name="initSelection">Currently unused.</param>
    public void ResetLine(bool destroy, bool initSelection)
    {
        lineArrow.NullIfDestroyed()?.SetActive(false);
        if (tapTargetText.IsAlive())
        {
            tapTargetText.SetActive(false);
            Screen.HideSelectTargetTextPosition?.Invoke();
        }
        line.Enabled = false;
        HighlightPotenialTargets(highlight: false);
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
        var interaction = Screen.interactionHandler.GetInteractionType();
        var pointerPosition = Vector3.Zero;
        if (State.currentPlayer is { isActivePlayer: true })
        {
            isAllowedToAppear = alwaysVisible || interaction == InteractionType.Drag
                || isAllowedToAppear && interaction != InteractionType.Ended;
            if (World.Stage.MainCamera is { } camera)
                pointerPosition = camera.ScreenToRay(World.Input.PointerPosition)
                    .IntersectPlane(new(0, TipHeight, 0), Vector3.UnitY) ?? Vector3.Zero;
        }
        else
        {
            Object.Destroy();
        }
        UpdateLength(pointerPosition);
        if (!waitForCursorUp)
            TryCompleteSelection(interaction);
        else if (interaction == InteractionType.Ended)
        {
            waitForCursorUp = false;
            if (tapTargeting && !tapTargetingTextShown)
                ShowPrompt();
        }
        else if (interaction == InteractionType.Drag)
        {
            waitForCursorUp = false;
            tapTargeting &= forceTapTargeting;
        }
    }

    protected override void OnDestroy()
    {
        targetingArrowActive = false;
        if (Screen.IsAlive())
            ResetLine(destroy: false, initSelection: false);
        onTargetNull?.Invoke();
    }

    protected virtual void OnSelectionFailed() { }

    protected void Select(BoardCreature? fighter, PlayerAvatar? hero)
    {
        (selectedCard, selectedPlayer, validTargetSelected) = (fighter, hero, true);
        ((BoardCreature?)hero ?? fighter)!.SetTargetedHighlight(true);
    }

    protected void Unselect(BoardCreature target)
    {
        target.SetTargetedHighlight(false);
        (selectedCard, selectedPlayer, validTargetSelected) = (null, null, false);
    }

    void TryCompleteSelection(InteractionType interaction)
    {
        if (tapTargeting)
        {
            // The second click of a double click is ignored, because the first one has only just created the arrow.
            if (interaction != InteractionType.Tap || World.Pointer.IsDoubleClick
                || World.Pointer.ObjectUnderPointer?.GetInParents<Button>() is not null
                || targetingCard is not null && selectedCard == targetingCard && selectedPlayer is null)
                return;
            DisableTapTargetingPrompt();
        }
        else if (interaction != InteractionType.Ended)
        {
            return;
        }
        if (onTargetSelected is null || !validTargetSelected)
        {
            OnSelectionFailed();
            onTargetNull?.Invoke();
        }
        else
        {
            // A target was selected, so OnDestroy must not call onTargetNull.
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
        if (lineArrow.Children is [var headModel, ..] && headModel.Get<MeshRenderer>()?.Material is { } material)
            material.Set("_OpacityPercent", opacity);
    }

    static Vector3 Slerp(Vector3 from, Vector3 to, float amount)
    {
        var (fromLength, toLength) = (from.Length(), to.Length());
        if (fromLength < 1e-5f || toLength < 1e-5f)
            return Vector3.Lerp(from, to, amount);
        var (fromDirection, toDirection) = (from / fromLength, to / toLength);
        var angle = MathF.Acos(Math.Clamp(Vector3.Dot(fromDirection, toDirection), -1, 1));
        var direction = angle < 1e-3f ? Vector3.Lerp(fromDirection, toDirection, amount)
            : (fromDirection * MathF.Sin((1 - amount) * angle) + toDirection * MathF.Sin(amount * angle))
                / MathF.Sin(angle);
        return direction * float.Lerp(fromLength, toLength, amount);
    }

    public readonly record struct TargetInfo(BoardCreature? targetingCard, BoardCreature? selectedCard,
        PlayerAvatar? selectedPlayer);
}
