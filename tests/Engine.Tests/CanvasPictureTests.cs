using System.Numerics;
using Korvu.Engine.Canvases;
using Korvu.Engine.Rendering;
using Korvu.Engine.Scenes;
using Korvu.Engine.Text;
using SkiaSharp;

namespace Korvu.Engine.Tests;

/// <summary>Saves pictures of texts and widgets to look at, and checks what can be told from pixels.</summary>
[Collection("Drawing")]
public sealed class CanvasPictureTests : IDisposable
{
    readonly World world = new();
    readonly GameWindow window;
    readonly Canvas canvas;

    public CanvasPictureTests()
    {
        window = new GameWindow(world);
        canvas = new SceneObject("canvas").Add<Canvas>(made => made.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        Add<Image>(canvas.Object, image => image.Color = Color.Parse("#F6DCA8")).RectTransform.Fill();
    }

    public void Dispose()
    {
        window.Dispose();
        world.Dispose();
    }

    [Fact]
    public void Texts_from_18_to_200()
    {
        var y = -10f;
        foreach (var (text, size) in new[] { ("Kämpfe! 24", 200f), ("End Turn नमस्ते", 90), ("Übermächtige Straßenköter · युद्ध की तैयारी करो", 54),
            ("Battlecry: give your pack +1 Attack. क्षत्रिय श्रृंखला विद्यार्थी", 40), ("Battlecry: give your pack +1 Attack. क्षत्रिय श्रृंखला विद्यार्थी", 27) })
            foreach (var material in new[] { TextMaterial.Stroked, TextMaterial.Normal })
            {
                Add<TextMesh>(canvas.Object, label =>
                {
                    (label.Text, label.Size, label.Material, label.Alignment) = (text, size, material, TextAlignment.TopLeft);
                    label.Font = material == TextMaterial.Normal ? Font.SemiBold : Font.ExtraBold;
                    label.Color = material == TextMaterial.Normal ? Color.Ink : Color.White;
                }).RectTransform.At(new(0, 1), new(20, y), new(1880, size * 1.3f));
                y -= size * 1.28f;
            }
        window.Save(PictureFile("text-sizes"));
    }

    static string PictureFile(string name) => Path.Combine(AppContext.BaseDirectory, "pictures", name + ".png");

    static T Add<T>(SceneObject parent, Action<T>? wire = null) where T : Graphic, new() => new SceneObject(typeof(T).Name, parent).Add(wire);
}
