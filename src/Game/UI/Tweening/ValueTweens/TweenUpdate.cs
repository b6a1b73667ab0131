namespace Korvu.Game.UI.Tweening.ValueTweens;

/// <param name="_time">The progress from the start (0) to the end (1), with easing.</param>
public delegate void TweenUpdate(float _time, Vector4 _start, Vector4 _end, EngineObject? _target);

public delegate void TweenSet(Vector4 _value, EngineObject? _target);

public delegate Vector4 TweenGet(EngineObject? _target);
