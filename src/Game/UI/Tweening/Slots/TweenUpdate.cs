namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>Hears in each step how far the change has come between its two values.</summary>
public delegate void TweenUpdate(float _time, Vector4 _start, Vector4 _end, EngineObject? _target);

public delegate void TweenSet(Vector4 _value, EngineObject? _target);

public delegate Vector4 TweenGet(EngineObject? _target);
