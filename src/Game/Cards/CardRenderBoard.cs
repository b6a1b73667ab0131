using Korvu.Engine.Text;
using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>A fighter on the board. Its numbers count up and down, and badges tell its keywords.</summary>
public sealed class CardRenderBoard : CardRender
{
    public Image attackIcon = null!, healthIcon = null!, triggerIcon = null!;
    public TextMesh attackText = null!, healthText = null!;
    public BoardStatChangeController statChangeController = null!;

    /// <summary>What it has just lost or won is read over the smoke of the blow.</summary>
    internal Canvas Changes = null!;

    /// <summary>Numbers and badges. Switched on, they have an order of their own, so that nobody in front covers them.</summary>
    internal Canvas Signs = null!;

    /// <summary>Holds the badges.</summary>
    public RectTransform passiveBadges = null!;
    public SceneObject? highlightBoard;

    /// <summary>Lights around the figure. One shows that it can act.</summary>
    internal RawImage[] Rims = [];

    /// <summary>What it throws onto the mat has the shape of that light.</summary>
    internal Material? Shade;

    /// <summary>Shown while it looks for a target, where it could be one, and where it is the chosen one.</summary>
    internal SceneObject Aiming = null!, Option = null!, Chosen = null!;

    /// <summary>How far from the middle the numbers stand, in widths of the card: beside the trigger's icon, and without one.</summary>
    public float attackOffset = -0.45f, attackInit = -0.35f, lifeOffset = 0.45f, lifeInit = 0.35f;

    public OverrideFrame overrideFrame = OverrideFrame.None;

    int previousLife, previousAttack;
    string? trigger;

    /// <summary>The sign of its trigger says something only beside the words that the pointer brings.</summary>
    internal bool IsPointed
    {
        get;
        set
        {
            field = value;
            ShowTrigger();
        }
    }

    public override async Task RenderCard(UI_CardData cardData)
    {
        await base.RenderCard(cardData);
        (attackIcon.Sprite, healthIcon.Sprite) = (Badges.Attack(IsCardGold()), Badges.Life(IsCardGold()));
        if (await Picture.Show(cardData.Card.currentId, cardData, IsCardGold(), renderType, quality, overrideFrame))
            front.SetActive(true);
        var light = await CardRenderer.Instance.LoadRim(cardData.Card.currentId, overrideFrame);
        foreach (var rim in Rims)
            rim.Texture = light;
        Shade?.MainTexture = light;
    }

    public override void SetLife(int amount, bool displayStatChange, float lerpTime)
    {
        Write(healthText, previousLife, amount, lerpTime);
        if (displayStatChange && previousLife != 0 && amount != previousLife)
            statChangeController.SetHealth(amount - previousLife);
        previousLife = amount;
    }

    public override void SetAttack(int amount, float lerpTime)
    {
        Write(attackText, previousAttack, amount, lerpTime);
        previousAttack = amount;
    }

    public override void UpdatePassives(List<CardPassivesEnum> passives)
    {
        foreach (var badge in passiveBadges.Object.Children)
            badge.SetActive(false);
        var shown = passives.Where(Badges.Has).Distinct().ToList();
        for (var i = 0; i < shown.Count; i++)
        {
            var badge = i < passiveBadges.Object.Children.Count
                ? passiveBadges.Object.Children[i].Get<Image>()!
                : new SceneObject("Badge", passiveBadges.Object).Add<Image>();
            badge.Sprite = Badges.Keyword(shown[i], IsCardGold());
            // Over the attack, so that nobody takes it for the neighbour's.
            badge.RectTransform.At(new Vector2(0.5f), new Vector2(-110, 80 + i * 86), badge.Sprite.Size, new(0.5f));
            badge.Object.SetActive(true);
        }
    }

    public override void UpdateTriggers(List<string> triggers)
    {
        trigger = triggers.LastOrDefault();
        ShowTrigger();
    }

    void ShowTrigger()
    {
        var isShown = triggerIcon.Enabled = IsPointed && trigger is not null;
        if (isShown)
            triggerIcon.Sprite = Badges.Trigger(trigger!);
        var (attack, life) = isShown ? (attackOffset, lifeOffset) : (attackInit, lifeInit);
        Move(attackIcon, attack);
        Move(attackText, attack);
        Move(healthIcon, life);
        Move(healthText, life);

        static void Move(Graphic part, float x) =>
            part.RectTransform.AnchoredPosition = part.RectTransform.AnchoredPosition with { X = x * BoardLayout.Width };
    }

    public override void EnableHighlight(bool active) => highlightBoard?.SetActive(active);

    public override void SetOverrideFrame(OverrideFrame overrideFrame) => this.overrideFrame = overrideFrame;

    static void Write(TextMesh label, int from, int to, float seconds)
    {
        if (seconds == 0)
            label.Text = to.ToString();
        else
            GlobalCoroutine.StartGlobalCoroutine(Count(label, from, to, seconds));
    }

    static IEnumerator Count(TextMesh label, int from, int to, float seconds)
    {
        for (var passed = 0f; passed <= seconds && label.IsAlive(); passed += label.Time.Delta)
        {
            label.Text = ((int)MathF.Floor(float.Lerp(from, to, passed / seconds))).ToString();
            yield return null;
        }
        if (label.IsAlive())
            label.Text = to.ToString();
    }
}
