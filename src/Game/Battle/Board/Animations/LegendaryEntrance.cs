using Korvu.Cam;
using Korvu.Engine.Effects;
using Korvu.Engine.Tweens;
using Korvu.Environment;
using Korvu.FX;

namespace Korvu.Cards;

static class LegendaryEntrance
{
    const float RiseTime = 0.42f, HoldTime = 0.5f, DropTime = 0.15f, EnlargedScale = 1.5f;

    /// <summary>The spectators cheer as they do for an attack with this much damage.</summary>
    const int CheerStrength = 8;

    /// <summary>The flash when the fighter lands. The same flash appears when a fighter's card dissolves.</summary>
    const string ArrivalEffect = "FX_Card_Dissolve_Fighter";

    public static bool IsLegendary(RuntimeCard card) =>
        CardService.instance.GetRequiredUICardData(card.cardId).Rarity?.rarityType == CardRarityEnum.Legendary;

    public static IEnumerator Play(BoardCreature fighter)
    {
        var body = fighter.cardRender.Object;
        var normalScale = body.LocalScale;
        var belongsToLocalPlayer = fighter.ownerPlayer == GameplayService.gameState.currentPlayer;
        var zWhileEnlarged = belongsToLocalPlayer ? 1.1f : -0.2f;
        var dimmer = TableDimmer.Begin();
        fighter.SetDrawingOrder(DrawingOrder.Effects + 3);

        body.LocalScale = normalScale * 0.3f;
        body.ScaleTo(normalScale * EnlargedScale, RiseTime).WithEase(Ease.OutBack);
        body.MoveLocalTo(new(0, 0.5f, zWhileEnlarged), RiseTime);
        var effects = new SceneObject("Glory", fighter.Object) { LocalPosition = new(0, 0.4f, zWhileEnlarged) };
        AddParticles(effects, FXLayers.Flash(size: 8, "#FFC85A", seconds: RiseTime + HoldTime + 0.2f));
        AddParticles(effects, FXLayers.PopUp(FXPictures.Rays, size: 6.4f, seconds: RiseTime + HoldTime, "#FFE08A")
            .With(rays => (rays.Spin, rays.Glow) = (40, 0.7f)));
        AddParticles(effects, FXLayers.Sparks(count: 40, speed: 9, size: 0.16f, ["#FFF6C8", "#FFD36B", "#FF9A48"],
            seconds: 0.9f, delay: RiseTime * 0.6f));
        yield return Wait.Seconds(RiseTime + HoldTime);

        if (body.IsAlive())
        {
            body.ScaleTo(normalScale, DropTime).WithEase(Ease.InQuad);
            body.MoveLocalTo(Vector3.Zero, DropTime).WithEase(Ease.InQuad);
        }
        yield return Wait.Seconds(DropTime);
        dimmer.End();
        effects.NullIfDestroyed()?.Destroy();
        if (!fighter.IsAlive())
            yield break;
        fighter.ResetDrawingOrder();
        FXService.Instance?.EmitFX(ArrivalEffect, fighter.Object.Position,
            _transform: null, _rotation: null, _aliveTime: -1);
        Camera_Shake.Instance?.Play(
            duration: 0.4f, strength: 0.34f, vibrato: 26, randomness: 60, snapping: false, fadeOut: true);
        EnvironmentManager.Instance?.environmentArena?.spectators.NullIfDestroyed()?.Cheer(CheerStrength);
    }

    static void AddParticles(SceneObject parent, Action<ParticleSystem> setUp) =>
        new SceneObject("Light", parent).Add<ParticleSystem>(particles =>
        {
            setUp(particles);
            (particles.Order, particles.ParticlesMoveWithObject) = (DrawingOrder.Effects + 2, true);
        });
}
