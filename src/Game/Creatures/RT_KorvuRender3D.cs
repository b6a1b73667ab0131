using Korvu.Engine.Animation;
using Korvu.Game.Creatures.Assembly;

namespace Korvu.Game.Creatures;

/// <summary>Draws a creature into a texture, once or continuously.</summary>
public sealed class RT_KorvuRender3D : Component
{
    public Camera renderCamera = null!;
    public KorvuBuilderController korvuBuilderController = null!;
    public Animator animator = null!;

    /// <summary>Shows a creature continuously, as long as the camera is enabled.</summary>
    public void SetupKorvuRender(RenderTexture texture, Korvu_LocalData look)
    {
        renderCamera.Target = texture;
        korvuBuilderController.BuildFullKorvu(look, false);
    }

    /// <summary>Draws a creature once and then disables the camera.</summary>
    public async Task StaticRender(RenderTexture texture, Korvu_LocalData look)
    {
        renderCamera.Target = texture;
        await World.MainThread.Delay(0.002);
        korvuBuilderController.BuildFullKorvu(look, false);
        // Quickly completes the transitions that are still running.
        animator.Speed = 100;
        await World.MainThread.Delay(0.075);
        // At the start of the idle animation, the eyes are open.
        animator.Play(KorvuAnimationController.BasicIdle);
        animator.Advance(0);
        renderCamera.Enabled = false;
        renderCamera.Render();
    }
}
