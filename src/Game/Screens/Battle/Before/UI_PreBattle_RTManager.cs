/*
 * Sets up a small scene with two creatures and a camera that renders them into a texture with a
 * clear background. Template builds the scene and links its parts, Show then gives each creature
 * its look, and PlayPreBattleAnimations is a coroutine that starts their poses after a delay. The
 * component owns the texture and disposes it when it is destroyed.
 */
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Game.Screens.Battle.Before;

/// <summary>Draws the creatures of both players, face to face, into <see cref="Picture"/>.</summary>
public sealed class UI_PreBattle_RTManager : Component
{
    /// <summary>
    /// The enum value serves as a bit index: the camera's mask is 1u &lt;&lt; Layer. Creatures are
    /// made with the same value, so changing only one of them would leave the picture empty.
    /// </summary>
    const int Width = 1600, Height = 900, Layer = (int)KorvuLayerMasks.KorvuRender;

    public KorvuController playerKorvuController = null!, opponentKorvuController = null!;

    /// <summary>The delay before the creatures start their animations, in seconds.</summary>
    public float delayPreBattleAnimation = 0.45f;

    public RenderTexture Picture { get; } = new("Versus", Width, Height) { IsSizedInUnits = true, HasMipmaps = false };

    public static Template Template { get; } = new("Versus Creatures", root =>
    {
        var camera = new SceneObject("Camera", root)
        {
            LocalPosition = new(0, 1.26f, -7.2f), LocalAngles = new(-1.6f, 0, 0),
        }.Add<Camera>();
        (camera.FieldOfView, camera.LayerMask, camera.TopColor, camera.BottomColor) =
            (20.6f, 1u << Layer, Color.Clear, Color.Clear);
        camera.Lighting = new()
        {
            ShadeColor = new(0.7f, 0.48f, 0.66f), RimColor = new(0.9f, 0.66f, 0.3f),
            TowardsLight = Vector3.Normalize(new(-0.5f, 0.7f, -0.6f)),
            ShadowCenter = new(0, 0.8f, 0), ShadowRadius = 3,
        };
        root.Add<UI_PreBattle_RTManager>(manager =>
        {
            (manager.playerKorvuController, manager.opponentKorvuController) =
                (AddCreature(-1.06f, -32), AddCreature(1.06f, 32));
            camera.Target = manager.Picture;
        });

        // The angles mirror each other around 180: -32 gives 148 for the player and 32 gives 212
        // for the opponent.
        KorvuController AddCreature(float x, float angle)
        {
            var creature = KorvuModel.CreateTemplate(KorvuAreas.PreBattle, KorvuLayerMasks.KorvuRender)
                .Instantiate<KorvuController>(root);
            (creature.Object.LocalPosition, creature.Object.LocalAngles) = (new(x, 0, 0), new(0, 180 + angle, 0));
            return creature;
        }
    });

    /// <summary>
    /// Returns before the creatures are built. Whether each one is active is already settled by
    /// then, because that happens before the first await.
    /// </summary>
    public void Show(Korvu_LocalData? player, Korvu_LocalData? opponent)
    {
        BuildCreature(playerKorvuController, player).Forget();
        BuildCreature(opponentKorvuController, opponent).Forget();
    }

    public IEnumerator PlayPreBattleAnimations()
    {
        yield return Wait.Seconds(delayPreBattleAnimation);
        playerKorvuController.korvuAnimationController.PlayAnimation(KorvuAnimationType.PreBattle,
            0, uniqueSubState: true);
        opponentKorvuController.korvuAnimationController.PlayAnimation(KorvuAnimationType.PreBattle,
            1, uniqueSubState: true);
        // Passes on the same pose numbers that were played above, so both places must change
        // together. It is skipped when there is no gameplay service or screen.
        if (GameplayService.HasInstance && GameplayService.gameplayUIManager is { } screen)
            (screen.playerStartingPose, screen.opponentStartingPose) = (0, 1);
    }

    protected override void OnDestroy() => Picture.Dispose();

    static async Task BuildCreature(KorvuController creature, Korvu_LocalData? look)
    {
        creature.Object.SetActive(look is not null);
        if (look is null)
            return;
        // The creature can be destroyed during this wait, which is why it is checked again before
        // building.
        await TraitMeshes.CreateAll(look);
        if (creature.IsAlive())
            creature.KorvuBuilderManager.BuildFullKorvu(look, force: false);
    }
}
