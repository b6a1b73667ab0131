namespace Korvu.Game.UI.Tweening.Slots;

/// <summary>Called in every step with the progress between the two values.</summary>
public delegate void TweenUpdate(float _time, Vector4 _start, Vector4 _end, EngineObject? _target);

public delegate void TweenSet(Vector4 _value, EngineObject? _target);

public delegate Vector4 TweenGet(EngineObject? _target);
