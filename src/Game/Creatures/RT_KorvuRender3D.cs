using Korvu.Engine.Animation;
using Korvu.Game.Creatures.Assembly;

namespace Korvu.Game.Creatures;

/// <summary>A creature before a camera that draws into a texture, once or all the time.</summary>
public sealed class RT_KorvuRender3D : Component
{
    public Camera renderCamera = null!;
    public KorvuBuilderController korvuBuilderController = null!;
    public Animator animator = null!;

    /// <summary>Shows a look; the camera goes on drawing it as long as it is on.</summary>
    public void SetupKorvuRender(RenderTexture texture, Korvu_LocalData look)
    {
        renderCamera.Target = texture;
        korvuBuilderController.BuildFullKorvu(look, false);
    }

    /// <summary>Draws a look once and switches the camera off.</summary>
    public async Task StaticRender(RenderTexture texture, Korvu_LocalData look)
    {
        renderCamera.Target = texture;
        await World.MainThread.Delay(0.002);
        korvuBuilderController.BuildFullKorvu(look, false);
        // The idle pose is to be reached at once.
        animator.Speed = 100;
        await World.MainThread.Delay(0.075);
        // Whatever it was about to do by then, the portrait shows it at rest and with its eyes open.
        animator.Play(KorvuAnimationController.BasicIdle);
        animator.Advance(0);
        renderCamera.Enabled = false;
        renderCamera.Render();
    }
}
