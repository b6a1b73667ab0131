/*
 * Fills an overlay canvas with labels in ten columns and lets FrameMeter time the window. Every
 * third label carries a LetterShaker, which rewrites vertices of the label's text layout in each
 * update, while the other labels keep their text unchanged.
 */
using Korvu.Engine.Text;
using Korvu.Engine.Windows;

namespace Korvu.Benchmarks;

/// <summary>Measures a canvas with 300 labels, of which a third change in every frame.</summary>
public sealed class CanvasLabels : IBenchmark
{
    public string Run()
    {
        using var world = new World();
        world.Screen.TargetFrameRate = 0;
        using var window = new GameWindow(world);
        var canvas = new SceneObject("canvas").Add<Canvas>(static overlay => overlay.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        canvas.Object.Add<GridLayout>(grid => (grid.CellSize, grid.ColumnCount) = (new(192, 36), 10));
        for (var i = 0; i < 300; i++)
            new SceneObject("label", canvas.Object).Add<TextMesh>(label =>
            {
                (label.Text, label.FontSize, label.Material) = ($"Ein Hund {i} नमस्ते", 27, TextMaterial.Stroked);
                label.WordWrap = false;
                // True for 0, 3, 6 and so on up to 297, which makes 100 of the 300 labels.
                if (i % 3 == 0)
                    label.Object.Add<LetterShaker>();
            });
        return FrameMeter.Measure(window);
    }

    sealed class LetterShaker : Component
    {
        protected override void Update()
        {
            var layout = Get<TextMesh>()!.Layout;
            foreach (ref readonly var character in layout.Characters)
            {
                // Without a glyph there is no vertex to move, so the indices below are not used.
                if (!character.HasGlyph)
                    continue;
                var positions = layout.Meshes[character.MeshIndex].Positions;
                // The position is computed from BottomLeft and not from the vertex's current
                // place, so the offsets do not add up over the frames and the corner stays within
                // one unit of its origin. Only the first vertex of a character moves.
                positions[character.FirstVertexIndex] =
                    character.BottomLeft + new System.Numerics.Vector3(MathF.Sin((float)Time.Now * 9), 0, 0);
            }
        }
    }
}
