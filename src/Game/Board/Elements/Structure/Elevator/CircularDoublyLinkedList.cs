using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

[Serializable]
public sealed class Node<T>(T data)
{
    public T Data { get; set; } = data;
    public Node<T> Previous { get; set; }
    public Node<T> Next { get; set; }
}

/// <summary>A ring of values.</summary>
[Serializable]
public sealed class CircularDoublyLinkedList<T> : IEnumerable<T>
{
    Node<T> head;
    int count;

    /// <summary>The first node; null in an empty ring.</summary>
    public Node<T> Node => head;

    public int Count => count;
    public bool IsEmpty => count == 0;

    /// <summary>Once round, from the first one on.</summary>
    public IEnumerable<Node<T>> Nodes
    {
        get
        {
            var node = head;
            for (var i = 0; i < count; i++, node = node.Next)
                yield return node;
        }
    }

    /// <summary>Behind the last one.</summary>
    public void Add(T data)
    {
        var node = new Node<T>(data);
        head ??= node;
        (node.Previous, node.Next) = (head.Previous ?? node, head);
        node.Previous.Next = head.Previous = node;
        count++;
    }

    public bool Remove(T data)
    {
        if (GetNode(data) is not { } node)
            return false;
        (node.Previous.Next, node.Next.Previous) = (node.Next, node.Previous);
        count--;
        if (count == 0)
            head = null;
        else if (node == head)
            head = node.Next;
        return true;
    }

    public void Clear() => (head, count) = (null, 0);

    public Node<T> GetNode(T data) => Nodes.FirstOrDefault(node => Equals(node.Data, data));

    public bool Contains(T data) => GetNode(data) != null;

    public IEnumerator<T> GetEnumerator() => Nodes.Select(node => node.Data).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
