using Korvu.Engine.Canvases;
using Korvu.Engine.Tweens;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows a slip with a word over its object while the pointer rests there.</summary>
sealed class Tooltip : Component
{
    const float Wait = 0.45f, Gap = 14, Widest = 520;

    float rested;
    SceneObject? slip;

    public LocID Text { get; set; } = 0;

    protected override void Update()
    {
        var isOver = World.Pointer.Hit?.IsWithin(Object) == true && World.Input.TouchCount == 0;
        rested = isOver ? rested + Time.RealDelta : 0;
        if (rested >= Wait && !slip.IsAlive())
            Open();
        else if (!isOver)
            Close();
    }

    protected override void OnDisable() => Close();

    void Open()
    {
        var canvas = Object.GetInParents<Canvas>()!.Root;
        var paper = canvas.Object.AddPaper();
        slip = paper.Object;
        slip.Add<CanvasGroup>().BlocksRaycasts = false;
        var label = slip.AddLabel(Text, TypeStyle.Body);
        label.Area.Fill(22, 8, 22, 8);
        var size = label.TextMesh.SizeFor(Widest) + new Vector2(46, 20);
        // Over the widget, or below it where the screen ends, and never beyond its sides.
        var (room, own) = (canvas.RectTransform.Rect, this.Area.Rect);
        var (above, below) = (In(canvas, new(own.Center.X, own.Max.Y)), In(canvas, new(own.Center.X, own.Min.Y)));
        var y = above.Y + Gap + size.Y < room.Max.Y ? above.Y + Gap + size.Y / 2 : below.Y - Gap - size.Y / 2;
        var x = Math.Clamp(above.X, room.Min.X + size.X / 2 + Gap, room.Max.X - size.X / 2 - Gap);
        paper.Area.At(new(0.5f), new(x, y), size);
        slip.LocalScale = new(0.7f);
        slip.ScaleTo(1, 0.16f).With(Ease.OutBack);
    }

    void Close()
    {
        slip?.Destroy();
        slip = null;
    }

    Vector2 In(Canvas canvas, Vector2 point)
    {
        var world = Object.ToWorld(new Vector3(point, 0));
        Matrix4x4.Invert(canvas.Object.WorldMatrix, out var toCanvas);
        var local = Vector3.Transform(world, toCanvas);
        return new(local.X, local.Y);
    }
}
