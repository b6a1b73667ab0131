/*
 * Fills an overlay canvas with 300 labels in ten columns and times the window. Each label contains
 * a shaking, a coloured and an enlarged piece of text, which the tags in its markup connect with
 * the effects in EffectSet.
 */
using Korvu.Engine.Windows;
using Korvu.Game.UI.Labels.Effects;

namespace Korvu.Benchmarks;

/// <summary>Draws labels with text effects.</summary>
public sealed class EffectLabels : IBenchmark
{
    /// <summary>
    /// All labels share this one set. The codes must match the tags in the text that Run builds.
    /// </summary>
    static readonly TextMeshEffectSet EffectSet = new()
    {
        Effects =
        [
            new ShakeTextMeshEffect
            {
                Code = "shake", Colour = Color.Parse("#FFD35C"), ShakeFrequency = 8, ShakeAmplitude = 2,
                ScaleShakeFrequency = 3, ScaleShakeAmplitude = 0.1f,
            },
            new ColourTextMeshEffect { Code = "red", Colour = Color.Parse("#FF8D7E") },
            new TextSizeMeshEffect { Code = "big", TextScale = 1.1f },
        ],
    };

    public string Run()
    {
        using var world = new World();
        world.Screen.TargetFrameRate = 0;
        LocalisationSetup.ConnectTextsTo(world);
        using var window = new GameWindow(world);
        var canvas = new SceneObject("canvas").Add<Canvas>(static newCanvas => newCanvas.Mode = CanvasMode.Overlay);
        canvas.Object.Add<CanvasScaler>();
        canvas.Object.Add<GridLayout>(grid => (grid.CellSize, grid.ColumnCount) = (new(192, 36), 10));
        for (var i = 0; i < 300; i++)
        {
            // The expression makes a changed copy, so the shared caption style keeps its size.
            var label = canvas.Object.AddLabel(textId: 0, TextStyle.Caption with { Size = 27 });
            // Set before the text, whose tags refer to these effects.
            label.AvailableEffects = EffectSet;
            // Doubled braces stand for single ones in an interpolated string: label 7 gets
            // {shake}Hund{/shake} {red}7{/red} {big}ab{/big}.
            label.SetTextDirectly($"{{shake}}Hund{{/shake}} {{red}}{i}{{/red}} {{big}}ab{{/big}}", _hasMarkup: true);
        }
        return FrameMeter.Measure(window);
    }
}
