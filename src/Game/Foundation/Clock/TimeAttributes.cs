using Engine;
using GlobalExtentions.TimeUtils;

namespace GlobalExtentions
{
    /// <summary>The number is an amount of time.</summary>
    public sealed class TimeAttribute(TimeStep timeStep = TimeStep.Seconds) : FieldNoteAttribute
    {
        public TimeStep timeStep { get; } = timeStep;
    }

    /// <summary>The text or number is a date.</summary>
    public sealed class DateAttribute(string format = TimeHelper.SimpleDateFormat) : FieldNoteAttribute
    {
        public string Format = format;

        public override string FaultIn(object value, World world) =>
            value is string { Length: > 0 } text && !text.StringToDate(Format, out _) ? $"\"{text}\" is not written like \"{Format}\"" : null;
    }
}

/// <summary>The number is a moment, in seconds since 1970.</summary>
public sealed class UnixTimeStampAttribute : FieldNoteAttribute;
