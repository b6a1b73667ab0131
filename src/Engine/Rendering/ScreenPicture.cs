/*
 * Collects what the cameras draw in one texture and then puts it on the screen, shifted while the
 * stage shakes. Each frame needs BeginFrame first, then BeginCamera for each camera that draws,
 * then Show. HasContent carries the result between them: it tells Show whether any camera has
 * drawn since BeginFrame.
 */
using Raylib_cs;

namespace Korvu.Engine.Rendering;

/// <summary>The combined picture of all cameras that draw to the screen, without the canvases.</summary>
sealed class ScreenPicture(Stage stage, Screen screen) : IDisposable
{
    readonly Material shakeMaterial = new("Shaking", Shader.ScreenShake);
    RenderTexture? texture;

    public bool HasContent { get; private set; }

    /// <summary>
    /// Only valid after BeginCamera, and null again once Show has run without content.
    /// </summary>
    public RenderTexture Texture => texture!;

    public void BeginFrame() => HasContent = false;

    public void BeginCamera(StaticObjectsPicture? staticObjectsPicture)
    {
        if (texture is null || (texture.Width, texture.Height) != (screen.Width, screen.Height))
        {
            texture?.Dispose();
            // The material must change together with the field, because Show draws the shaken
            // picture through it.
            shakeMaterial.MainTexture = texture = new RenderTexture("Screen", screen.Width, screen.Height)
            {
                HasMipmaps = false, HasDepthBuffer = true,
            };
        }
        if (staticObjectsPicture is not null)
            texture.CopyFrom(staticObjectsPicture.Texture);
        texture.UseAsTarget();
        HasContent = true;
    }

    public void Show(Painter painter)
    {
        Gl.BindScreen();
        Rlgl.Viewport(0, 0, screen.Width, screen.Height);
        if (!HasContent)
        {
            // While a menu covers the world, no camera draws to the texture, so its memory is freed.
            texture?.Dispose();
            texture = null;
            Painter.Clear(Color.Black);
        }
        else if (stage.ShakeOffsetInScreenHeights == Vector2.Zero)
            texture!.CopyToScreen();
        else
        {
            // Both axes are multiplied by the height, so equal offsets move the picture equally
            // far: 0.01 is 10.8 pixels at a height of 1080.
            shakeMaterial.Set("_Offset", new Vector4(stage.ShakeOffsetInScreenHeights * screen.Height, 0, 0));
            painter.FillView(shakeMaterial);
        }
    }

    public void Dispose() => texture?.Dispose();
}
