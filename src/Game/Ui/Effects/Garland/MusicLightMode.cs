/*
 * Describes a melody as bars of notes and flashes the lamps to its rhythm. A Composition holds
 * Tacts, a Tact holds Notes, and a note's seconds follow from its type, its dots and the length of
 * a bar. Cycle takes the notes in order, starts a flash for each and waits for its duration before
 * the next; the whole melody is one round.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Game.Ui;

/// <summary>All lamps flash with each note of a melody.</summary>
public class MusicLightMode(List<GarlandLight> lights, Func<Color> getColor, MusicLightMode.Composition composition) : ColorLightMode(lights, getColor)
{
    /// <summary>How many of such notes fill a bar.</summary>
    public enum NoteType { d1 = 1, d2 = 2, d4 = 4, d8 = 8, d16 = 16 }

    /// <summary>
    /// With a bar of 1.2 seconds a d4 lasts 0.3; one dot multiplies that by 2 - 0.5 = 1.5, giving
    /// 0.45, and two dots by 1.75, giving 0.525.
    /// </summary>
    public readonly struct Note(NoteType noteType, int dotsCount = 0)
    {
        readonly NoteType m_NoteType = noteType;
        readonly int m_DotsCount = dotsCount;

        public NoteType NoteType => m_NoteType;
        public int DotsCount => m_DotsCount;

        /// <summary>Each dot adds half of what came before it.</summary>
        public float Duration(float bar) => bar / (int)m_NoteType * (2 - MathF.Pow(0.5f, m_DotsCount));
    }

    /// <summary>One bar.</summary>
    public class Tact(params Note[] notes) : IEnumerable<Note>
    {
        readonly Note[] m_Notes = notes;

        public Tact(params NoteType[] types) : this(Array.ConvertAll(types, type => new Note(type))) { }

        public int Length => m_Notes.Length;

        public Note this[int index] { get => m_Notes[index]; set => m_Notes[index] = value; }

        /// <summary>
        /// An array's own GetEnumerator is the untyped one, hence AsEnumerable.
        /// </summary>
        public IEnumerator<Note> GetEnumerator() => m_Notes.AsEnumerable().GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    public class Composition(float tactDuration = 1, params Tact[] tacts) : IEnumerable<Tact>
    {
        readonly float m_TactDuration = tactDuration;
        readonly Tact[] m_Tacts = tacts;

        /// <summary>Seconds of a bar.</summary>
        public float TactDuration => m_TactDuration;
        public int TactsCount => m_Tacts.Length;

        public int NotesCount(int tact) => m_Tacts[tact].Length;
        public float DurationAt(int tact, int note) => m_Tacts[tact][note].Duration(m_TactDuration);

        public IEnumerator<Tact> GetEnumerator() => m_Tacts.AsEnumerable().GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    readonly Composition m_Composition = composition;

    /// <summary>
    /// With a bar of 1.2 seconds this is 0.3: after a d4 the lamps are just dark when the next
    /// flash comes, after a d8 of 0.15 they are still fading.
    /// </summary>
    float Afterglow => m_Composition.TactDuration / 4;

    protected override IEnumerator StartCycle() => FadeOut(Afterglow);

    protected override IEnumerator Cycle()
    {
        // Bars only group the notes here: one whose notes add up to less is simply shorter, with
        // no rest added.
        foreach (var note in m_Composition.SelectMany(tact => tact))
        {
            m_Lights.ForEach(light => light.AnimateAlpha(m_Color, GarlandAnimation.non, GarlandAnimation.non, Afterglow));
            yield return Wait.Seconds(note.Duration(m_Composition.TactDuration));
        }
    }
}
