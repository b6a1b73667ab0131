using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Engine.Tweens;
using Quorvell.Events;

namespace Korvu.Gameplay;

/// <summary>Currently unused: <c>PNL_GameplayUI</c> has its own button.</summary>
public sealed class EndTurnButton : Component, IPointerTarget
{
    const float FadeInSeconds = 0.4f, FadeOutSeconds = 0.2f;

    public PlayerInfo? player;
    public Image shineSprite = null!, hoverSprite = null!, disabledSprite = null!;
    public bool active;
    public bool forceHighlight;

    public static EndTurnButton? Instance { get; private set; }

    public void SetEnabled(bool enabled)
    {
        disabledSprite.Object.SetActive(!enabled);
        active = enabled;
        GameplayService.gameplayUIManager?.UpdateHighlightStates();
        if (!enabled)
            KillHighlight();
    }

    public void ForceHighlight(bool force)
    {
        forceHighlight = force;
        if (force)
            HighlightButton();
        else
            FadeOutHighlight();
    }

    public void HighlightButton()
    {
        if (!active)
            return;
        Fade(1, FadeInSeconds);
        EventManager.Fire(this, new Au_MouseOverEndTurn());
    }

    public void KillHighlight()
    {
        foreach (var glow in new[] { shineSprite, hoverSprite })
        {
            glow.Object.KillTweens();
            glow.Color = glow.Color.WithAlpha(0);
        }
    }

    protected override void OnCreate() => Instance = this;

    void IPointerTarget.OnPointerEnter(in PointerEvent pointer) => HighlightButton();

    void IPointerTarget.OnPointerLeave(in PointerEvent pointer) => FadeOutHighlight();

    void IPointerTarget.OnPointerPress(in PointerEvent pointer)
    {
        if (!active)
            return;
        GameplayService.Instance!.gameplayController!.StopTurn(player);
        SetEnabled(false);
    }

    void FadeOutHighlight()
    {
        if (active && !forceHighlight)
            Fade(0, FadeOutSeconds);
    }

    void Fade(float alpha, float seconds)
    {
        foreach (var glow in new[] { shineSprite, hoverSprite })
        {
            glow.Object.KillTweens();
            glow.FadeTo(alpha, seconds);
        }
    }
}
